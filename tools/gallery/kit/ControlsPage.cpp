/*
 * Lays out sliders, boxes and buttons at fixed places on one page, with their hover, pressed and
 * toggled states set by hand instead of by a mouse. The constructor sets the size and then adds
 * the three groups, which the page owns through its list of controls. Sliders come from a table,
 * while boxes and buttons are built in small loops whose index picks both the place and the state.
 * Two thin lines divide the page into three columns.
 */
#include "tools/gallery/kit/ControlsPage.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/Dropdown.h"
#include "kit/widgets/KitArtwork.h"
#include "kit/widgets/Palette.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "kit/widgets/buttons/CustomTextButton.h"
#include "kit/widgets/buttons/LampToggle.h"
#include "kit/widgets/sliders/ModernSlider.h"

namespace Vantor::Gallery
{

namespace
{

// One slider of the table. What a row leaves out keeps the default given here, so a plain row is a
// rotary knob of normal size, at rest and without a unit.
struct SliderRow
{
    juce::Rectangle<int> area;
    juce::Slider::SliderStyle style = juce::Slider::RotaryVerticalDrag;
    ModernSlider::Size size = ModernSlider::Size::normal;
    juce::NormalisableRange<double> range;
    double value;
    const char* unit = "";
    ModernSliderLnf::Settings look;
    bool isHovered = false;
};

constexpr auto vertical = juce::Slider::LinearVertical, horizontal = juce::Slider::LinearHorizontal;
constexpr auto compact = ModernSlider::Size::compact;

// Settings shared by several rows. They differ in accent colour and in the one field that a row is
// meant to show, and keep the defaults for the rest.
constexpr ModernSliderLnf::Settings levelLook { .accentColour = Palette::level },
    timeLook { .accentColour = Palette::time },
    gainLook { .accentColour = Palette::gain },
    plainLook { .accentColour = Palette::gain, .plainFace = true },
    risingLook { .accentColour = Palette::level, .drawsFromCentre = false },
    smallLook { .accentColour = Palette::gain, .valueWidth = 30.0f };

std::vector<SliderRow> sliderRows()
{
    const juce::NormalisableRange<double> decibels (-30.0, 30.0, 0.1), threshold (-50.0, 0.0, 0.1), percent (0.0, 100.0, 1.0);
    // The last argument of hertz is a skew, which gives low frequencies more of the travel: 1000
    // Hz sits at (980 / 19980) ^ 0.1, about 74 % of the way. The release range has no skew, its
    // third number being the interval.
    const juce::NormalisableRange<double> hertz (20.0, 20000.0, 1.0, 0.1), release (22.0, 1100.0, 0.1), q (0.1, 10.0, 0.01);

    // Areas are x, y, width and height on the page. The three vertical faders overlap a little:
    // the first ends at 307 + 114 = 421 and the second begins at 404, so the one added later lies
    // in front.
    return {
        { .area = { 20, 12, 120, 120 }, .range = decibels, .value = 6.0, .unit = " dB", .look = plainLook },
        { .area = { 160, 12, 120, 120 }, .range = decibels, .value = -12.5, .look = plainLook, .isHovered = true },
        { .area = { 20, 132, 120, 120 }, .range = decibels, .value = 0.0, .unit = " dB", .look = timeLook },
        { .area = { 160, 132, 120, 120 }, .range = decibels, .value = 5.4, .look = timeLook, .isHovered = true },
        { .area = { 20, 252, 120, 120 }, .range = percent, .value = 70.0, .unit = "%", .look = risingLook },
        { .area = { 160, 252, 120, 120 }, .range = hertz, .value = 8000.0, .look = risingLook, .isHovered = true },
        { .area = { 40, 376, 80, 80 }, .range = decibels, .value = -4.5, .look = smallLook },
        { .area = { 307, 12, 114, 134 }, .style = vertical, .range = threshold, .value = -20.5, .look = levelLook },
        { .area = { 404, 12, 114, 134 }, .style = vertical, .range = threshold, .value = -50.0, .look = levelLook, .isHovered = true },
        { .area = { 500, 12, 114, 134 }, .style = vertical, .range = release, .value = 1100.0, .look = timeLook },
        { .area = { 320, 150, 140, 100 }, .style = horizontal, .range = hertz, .value = 1000.0, .unit = " Hz", .look = timeLook },
        { .area = { 466, 150, 140, 100 }, .style = horizontal, .range = q, .value = 2.5, .look = gainLook, .isHovered = true },
        { .area = { 320, 262, 130, 30 }, .style = horizontal, .size = compact, .range = percent, .value = 70.0, .look = gainLook },
        { .area = { 466, 262, 130, 30 }, .style = horizontal, .size = compact, .range = percent, .value = 100.0, .look = gainLook, .isHovered = true },
    };
}

}

ControlsPage::ControlsPage()
{
    setSize (770, 468);
    // An opaque component has to cover its whole area itself, which the fillAll in paint does.
    setOpaque (true);
    addSliders();
    addBoxes();
    addButtons();
}

void ControlsPage::paint (juce::Graphics& g)
{
    g.fillAll (Palette::background);
    g.setColour (Palette::separator);

    // The lines start at 12 and leave the same margin below: at a height of 468 they are 444 long
    // and end at 456.
    for (const auto x : { 307, 617 })
        g.fillRect (x, 12, 1, getHeight() - 24);
}

void ControlsPage::addSliders()
{
    for (const auto& row : sliderRows())
    {
        auto& slider = add (std::make_unique<ModernSlider> (row.size), "Slider", row.area);
        slider.setLook (row.look);
        slider.setSliderStyle (row.style);
        slider.setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
        // The range has to be set before the value. A slider limits its value to its range, so
        // -20.5 would be lost in the default range from 0 to 10.
        slider.setNormalisableRange (row.range);
        slider.setValue (row.value, juce::dontSendNotification);
        slider.setTextValueSuffix (row.unit);
        // Set directly, so the hovered look shows without a mouse over the slider.
        slider.hover.set (row.isHovered);
    }
}

void ControlsPage::addBoxes()
{
    for (int i = 0; i < 3; ++i)
    {
        // The boxes stand 30 pixels apart, at y = 16, 46 and 76. Each selects another item; the
        // second is hovered and the third is italic.
        auto& box = add (std::make_unique<Dropdown>(), "Box", { 633, 16 + 30 * i, 112, 20 });
        // The 1 is the id of the first item. Ids have to differ from 0, which a combo box keeps
        // for no selection.
        box.addItemList ({ "Default", "Drum bus", "Vocal, gentle" }, 1);
        box.setSelectedItemIndex (i, juce::dontSendNotification);
        box.hover.set (i == 1);
        box.setItalic (i == 2);
    }

    // The name serves both as the key of the image and as the title of the button. The image is
    // centred in the shape: 2 + 6 + 2 makes the width of 10, and 4.5 + 11 + 4.5 the height of 20.
    const auto addArrow = [this] (const char* name, int x, juce::Button::ButtonState state) {
        const CustomDrawableButton::Design design { .offImage = kitArtwork().getImage (name),
                                                    .imageArea = { 2.0f, 4.5f, 6.0f, 11.0f },
                                                    .shapeArea = { 10.0f, 20.0f } };
        // The state comes after add, because a juce::Button works out its state afresh from the
        // mouse when it becomes visible.
        add (std::make_unique<CustomDrawableButton> (design), name, { x, 16, 10, 20 }).setState (state);
    };

    // The arrows flank the first box, which reaches from 633 to 745: one ends at 630, the other
    // begins at 747.
    addArrow ("preset-previous", 620, juce::Button::buttonNormal);
    addArrow ("preset-next", 747, juce::Button::buttonOver);
}

void ControlsPage::addButtons()
{
    constexpr juce::Button::ButtonState states[] = { juce::Button::buttonNormal, juce::Button::buttonOver, juce::Button::buttonDown };

    for (int row = 0; row < 2; ++row)
    {
        // The two tabs of a pair turn their flat sides to each other. The left one ends at 689 and
        // the right one begins at 690, which leaves a gap of one pixel.
        for (const auto isLeft : { true, false })
        {
            const auto* text = isLeft ? "Compressor" : "Side Chain";
            const CustomDrawableButton::Design design { .shapeArea = { 56.0f, 20.0f },
                                                        .text = text,
                                                        .textArea = { 2.0f, 4.0f, 52.0f, 12.0f },
                                                        .offColour = panelColourProvider,
                                                        .onColour = frameColourProvider,
                                                        .mode = CustomDrawableButton::Mode::tab,
                                                        .flatSide = true,
                                                        .flatSideIsRight = isLeft };

            auto& tab = add (std::make_unique<CustomDrawableButton> (design), text, { isLeft ? 633 : 690, 116 + 26 * row, 56, 20 });
            // The left tab is on in the first row and the right tab in the second, so both
            // captions appear on and off. The first row is at rest, the second hovered.
            tab.setToggleState (isLeft == (row == 0), juce::dontSendNotification);
            tab.setState (states[row]);
        }
    }

    // Rows at y = 172, 198 and 224 show the normal, hovered and pressed state in this order.
    for (int i = 0; i < 3; ++i)
    {
        const CustomDrawableButton::Design design { .shapeArea = { 60.0f, 20.0f },
                                                    .text = "Cancel",
                                                    .textArea = { 2.0f, 2.0f, 56.0f, 16.0f },
                                                    .offColour = frameColourProvider,
                                                    .mode = CustomDrawableButton::Mode::text };
        add (std::make_unique<CustomDrawableButton> (design), "Cancel", { 633, 172 + 26 * i, 60, 20 }).setState (states[i]);

        auto& solo = add (std::make_unique<CustomTextButton>(), "Solo", { 705, 172 + 26 * i, 20, 18 });
        solo.setButtonText ("S");
        // Only the solo button in the middle is on, so the hovered state is the one seen together
        // with the toggle.
        solo.setToggleState (i == 1, juce::dontSendNotification);
        solo.setState (states[i]);
    }

    auto& lampBeside = add (std::make_unique<LampToggle> (Palette::gain, ToggleLNF::CaptionPlace::beside), "Auto", { 633, 256, 64, 24 });
    lampBeside.setButtonText ("Auto");
    lampBeside.setToggleState (true, juce::dontSendNotification);

    // This lamp stays off and takes the default place for its caption, unlike the one above.
    add (std::make_unique<LampToggle> (Palette::gain), "Auto", { 633, 286, 30, 54 }).setButtonText ("Auto");
}

}
