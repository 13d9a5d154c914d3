/*
 * Builds a fixed page of knobs, faders, dropdowns and buttons, with values, hover and pressed
 * states set from code so that several looks stand side by side without a mouse. The constructor
 * runs four builders in turn. Each places its widgets at fixed pixel positions through add, which
 * hands back a reference for the remaining setup. Several colours and images are chosen from the
 * colour scheme while the widgets are built, so the scheme has to be set before the page is made,
 * and a change of scheme needs a new page.
 */
#include "tools/gallery/ControlsPage.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/CustomDrawableButton.h"
#include "kit/widgets/CustomTextButton.h"
#include "kit/widgets/CustomToggleButton.h"
#include "kit/widgets/Dropdown.h"
#include "kit/widgets/KitArtwork.h"
#include "kit/widgets/ModernSlider.h"

namespace Vantor::Gallery
{

namespace
{

constexpr juce::uint32 levelAccent = 0xffd56f2e, timeAccent = 0xff7194e8, gainAccent = 0xff9fa040;

// One slider's limits, step and starting value in the units that it shows. The suffix is a plain
// pointer so that tables of these can be constexpr.
struct Range
{
    double lowest, highest, step, value;
    const char* suffix;
};

void prepare (ModernSlider& slider, juce::Slider::SliderStyle style, const Range& range, juce::uint32 accent)
{
    slider.setSliderStyle (style);
    slider.setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
    // The range goes in before the value, because a slider limits a value to the range it has at
    // that moment. With JUCE's default of 0 to 10, a start of -12.5 would end up as 0.
    slider.setRange (range.lowest, range.highest, range.step);
    slider.setValue (range.value, juce::dontSendNotification);
    slider.setTextValueSuffix (range.suffix);
    slider.getLnf().accentColour = juce::Colour (accent);
}

}

ControlsPage::ControlsPage()
{
    setSize (770, 468);
    // This promises that paint covers every pixel, which its fillAll does. Without that fill, old
    // screen contents could show through.
    setOpaque (true);
    addKnobs();
    addFaders();
    addBoxes();
    addButtons();
}

void ControlsPage::paint (juce::Graphics& g)
{
    g.fillAll (backgroundColourProvider());
    g.setColour (schemeColour (0xff3e3e42, 0xffbbc0c3));

    // One-pixel lines between the three columns, 12 pixels short of the page at the top and
    // bottom, so 444 high on a page of 468.
    for (const auto x : { 307, 617 })
        g.fillRect (x, 12, 1, getHeight() - 24);
}

void ControlsPage::addKnobs()
{
    struct Row
    {
        Range range;
        juce::uint32 accent;
        bool fromCentre, plain, hovered;
    };

    // The rows come in pairs: the even one is shown at rest and the odd one hovered, which puts
    // the hovered knobs in the right column.
    constexpr Row rows[] = {
        { { -30.0, 30.0, 0.1, 6.0, " dB" }, gainAccent, true, true, false },
        { { -30.0, 30.0, 0.1, -12.5, " dB" }, gainAccent, true, true, true },
        { { -12.0, 12.0, 0.1, 0.0, " dB" }, timeAccent, true, false, false },
        { { -12.0, 12.0, 0.1, 5.4, " dB" }, timeAccent, true, false, true },
        { { 0.0, 100.0, 1.0, 70.0, "%" }, levelAccent, false, false, false },
        { { 20.0, 20000.0, 1.0, 8000.0, "" }, timeAccent, false, false, true },
    };

    for (int i = 0; i < 6; ++i)
    {
        const auto& row = rows[i];
        // Two columns filled row by row, with i / 2 rounding down. Knob 3 gets x = 20 + 1 * 140 =
        // 160 and y = 12 + 1 * 120 = 132.
        auto& knob = add (std::make_unique<ModernSlider>(), { 20 + i % 2 * 140, 12 + i / 2 * 120, 120, 120 });
        prepare (knob, juce::Slider::RotaryVerticalDrag, row.range, row.accent);
        knob.getLnf().drawsFromCentre = row.fromCentre;
        knob.getLnf().plainFace = row.plain;
        knob.hover.set (row.hovered);
    }

    // Centred under the left column: (120 - 80) / 2 = 20 pixels in from x = 20. The knobs above
    // end at 372, which leaves a gap of 4.
    auto& small = add (std::make_unique<ModernSlider>(), { 40, 376, 80, 80 });
    prepare (small, juce::Slider::RotaryVerticalDrag, { -18.0, 18.0, 0.1, -4.5, "" }, gainAccent);
}

void ControlsPage::addFaders()
{
    // The areas are 114 wide but start only 97 and 96 pixels apart, so neighbours overlap by 17
    // and 18 pixels and the later fader lies on top.
    const auto addFader = [this] (int x, const Range& range, juce::uint32 accent, bool isHovered) {
        auto& fader = add (std::make_unique<ModernSlider>(), { x, 12, 114, 134 });
        prepare (fader, juce::Slider::LinearVertical, range, accent);
        fader.hover.set (isHovered);
    };

    // The three values show a thumb part of the way up, at the very bottom and at the very top.
    addFader (307, { -50.0, 0.0, 0.1, -20.5, " dB" }, levelAccent, false);
    addFader (404, { -50.0, 0.0, 0.1, -50.0, " dB" }, levelAccent, true);
    addFader (500, { 22.0, 1100.0, 0.1, 1100.0, "" }, timeAccent, false);

    auto& frequency = add (std::make_unique<ModernSlider>(), { 320, 150, 140, 100 });
    prepare (frequency, juce::Slider::LinearHorizontal, { 20.0, 20000.0, 1.0, 1000.0, " Hz" }, timeAccent);
    // A skew below 1 gives the low frequencies more of the track. The position is ((1000 - 20) /
    // 19980) to the power 0.1, about 0.74, where a linear track would put 1000 Hz at about 0.05.
    frequency.setSkewFactor (0.1);

    auto& q = add (std::make_unique<ModernSlider>(), { 466, 150, 140, 100 });
    prepare (q, juce::Slider::LinearHorizontal, { 0.1, 10.0, 0.01, 2.5, "" }, gainAccent);
    q.hover.set (true);

    for (const auto isHovered : { false, true })
    {
        auto& mix = add (std::make_unique<ModernSlider> (true), { isHovered ? 466 : 320, 262, 130, 30 });
        prepare (mix, juce::Slider::LinearHorizontal, { 0.0, 100.0, 1.0, isHovered ? 100.0 : 70.0, "%" }, gainAccent);
        mix.hover.set (isHovered);
    }
}

void ControlsPage::addBoxes()
{
    for (int i = 0; i < 3; ++i)
    {
        auto& box = add (std::make_unique<Dropdown>(), { 633, 16 + 30 * i, 112, 20 });
        // Ids start at 1 because a ComboBox keeps 0 for "nothing selected". The index used below
        // counts from 0 instead.
        box.addItemList ({ "Default", "Drum bus", "Vocal, gentle" }, 1);
        box.setSelectedItemIndex (i, juce::dontSendNotification);
        box.hover.set (i == 1);
        box.lnf.italicLabel = i == 2;
        // Changing a field of the look-and-feel notifies nobody, so the box is told by hand to
        // take up the italic setting.
        box.lookAndFeelChanged();
    }

    // Both arrows sit on the line of the first dropdown, one on each side of it, and use one
    // picture for both image slots.
    const auto arrow = [this] (const char* picture, int x, juce::Button::ButtonState state) {
        const auto image = kitArtwork().getImage (picture);
        add (std::make_unique<CustomDrawableButton> (CustomDrawableButton::Design { image, image, { 2.0f, 4.5f, 6.0f, 11.0f }, { 0.0f, 0.0f, 10.0f, 20.0f }, {}, {}, backgroundColourProvider, backgroundColourProvider }),
             { x, 16, 10, 20 })
            .setState (state);
    };

    arrow ("preset-previous", 620, juce::Button::buttonNormal);
    arrow ("preset-next", 747, juce::Button::buttonOver);
}

void ControlsPage::addButtons()
{
    // The width is a float for the design's rectangles and becomes a whole number for the bounds.
    // The text keeps 2 pixels free on either side.
    const auto addTab = [this] (const char* text, int x, int y, float width, bool isLeft, bool isOn, juce::Button::ButtonState state) {
        auto& tab = add (std::make_unique<CustomDrawableButton> (CustomDrawableButton::Design {
                             {}, {}, {}, { 0.0f, 0.0f, width, 20.0f }, text, { 2.0f, 4.0f, width - 4.0f, 12.0f }, panelColourProvider, frameColourProvider, CustomDrawableButton::Mode::tab, true, isLeft }),
                         { x, y, static_cast<int> (width), 20 });
        tab.setToggleState (isOn, juce::dontSendNotification);
        tab.setState (state);
    };

    // Two pairs: at rest with the left tab on, then hovered with the right tab on. The left tab
    // ends at 689, one pixel before its partner.
    addTab ("Compressor", 633, 116, 56.0f, true, true, juce::Button::buttonNormal);
    addTab ("Side Chain", 690, 116, 55.0f, false, false, juce::Button::buttonNormal);
    addTab ("Compressor", 633, 142, 56.0f, true, false, juce::Button::buttonOver);
    addTab ("Side Chain", 690, 142, 55.0f, false, true, juce::Button::buttonOver);

    constexpr juce::Button::ButtonState states[] = { juce::Button::buttonNormal, juce::Button::buttonOver, juce::Button::buttonDown };

    for (int i = 0; i < 3; ++i)
    {
        add (std::make_unique<CustomDrawableButton> (CustomDrawableButton::Design {
                 {}, {}, {}, { 0.0f, 0.0f, 60.0f, 20.0f }, "Cancel", { 2.0f, 2.0f, 56.0f, 16.0f }, frameColourProvider, frameColourProvider, CustomDrawableButton::Mode::text }),
             { 633, 172 + 26 * i, 60, 20 })
            .setState (states[i]);

        // Only the middle one is switched on, so the "on" look appears together with the hovered
        // state.
        auto& solo = add (std::make_unique<CustomTextButton>(), { 705, 172 + 26 * i, 20, 18 });
        solo.setButtonText ("S");
        solo.setToggleState (i == 1, juce::dontSendNotification);
        solo.setState (states[i]);
    }

    auto& toggle = add (std::make_unique<CustomToggleButton> ("Auto"), { 633, 256, 80, 24 });
    toggle.setToggleState (true, juce::dontSendNotification);
    toggle.setColour (juce::ToggleButton::textColourId, schemeColour (0xff9595a3, 0xff2e3133));
    toggle.setColour (juce::ToggleButton::tickColourId, juce::Colour (gainAccent));
    toggle.setColour (juce::ToggleButton::tickDisabledColourId, schemeColour (0xff9595a3, 0xff51555a));

    const juce::String scheme = colourScheme == 1 ? "light" : "dark";

    for (const auto* name : { "sun", "moon" })
    {
        // True for the button that matches the current scheme, so exactly one of the two is on. In
        // the light scheme sun gives true == true and moon false == true; in the dark one the
        // results swap. The button that is on takes the left place. StringRef makes this compare
        // the text and not the pointers.
        const auto isOn = (juce::StringRef (name) == juce::StringRef ("sun")) == (colourScheme == 1);
        auto& button = add (std::make_unique<juce::ImageButton>(), { isOn ? 633 : 680, 290, 39, 57 });
        const auto image = [&] (const char* state) { return kitArtwork().getImage (scheme + "-" + name + "-" + state); };

        // An ImageButton draws its "down" image while it is toggled on too, so the "active"
        // picture also marks the current scheme.
        button.setImages (false, true, true, image ("normal"), 1.0f, {}, image ("over"), 1.0f, {}, image ("active"), 1.0f, {});
        button.setToggleState (isOn, juce::dontSendNotification);
        // The scheme is read at the click: the button that is on reports the current one, the
        // other reports its opposite, 1 for 0 and 0 for 1.
        button.onClick = [this, isOn] { onSchemeChosen (isOn ? colourScheme : 1 - colourScheme); };
    }
}

}
