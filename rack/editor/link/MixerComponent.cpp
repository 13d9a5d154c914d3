/*
 * Builds a fixed column of controls and ties the sliders, switches and input box to properties of
 * the current channel, most of them looked up by selector. A person's change goes from a control's
 * callback straight to the property. In the other direction, a changed property triggers an
 * asynchronous update, and refresh reads the values back and sets them without notification, so
 * that reading doesn't cause a write. setChannel moves the listening to another channel; the
 * arrows use it to reach the other side of a linked pair. Without a channel, getProperty returns
 * null.
 */
#include "rack/editor/link/MixerComponent.h"

#include "kit/presets/PresetBox.h"
#include "kit/widgets/KitFont.h"
#include "rack/audio-system/MixerInputChannel.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"
#include "rack/editor/link/FaderLaw.h"
#include "rack/editor/widgets/RackSliderStyle.h"

#include <iterator>
#include <utility>

namespace Vantor::Rack
{

namespace
{

constexpr SchemeColour turquoise { .dark = 0xff40e0d0 }, lightGrey { .dark = 0xffd3d3d3 };
constexpr SchemeColour orange { .dark = 0xffffa500 }, orangeRed { .dark = 0xffff4500 };
constexpr SchemeColour switchOnText { .dark = 0xff555555 }, gainText { .dark = 0xffffffff, .light = Palette::text.light };

struct Switch
{
    const char *text, *title;
    std::int32_t selector;
    int x, y;
    SchemeColour on = lightGrey;
    bool isOfMixer = false; // the mixer's switches stay visible if the interface doesn't have them
};

// The order is also that of the switches array, since refreshSwitches pairs the two by index. The
// buttons' callbacks keep references to these rows, so the table needs static storage.
constexpr Switch switchRows[] {
    { .text = "48V", .title = "Phantom power", .selector = Selector::phantomPower, .x = 13, .y = 110, .on = orange },
    { .text = "G", .title = "G switch", .selector = Selector::gSwitch, .x = 43, .y = 110, .on = turquoise },
    { .text = "SL", .title = "Soft limit", .selector = Selector::softLimit, .x = 13, .y = 137 },
    { .text = "\xc3\xb8", .title = "Invert polarity", .selector = Selector::polarityInvert, .x = 43, .y = 137 },
    { .text = "HP", .title = "High-pass filter", .selector = Selector::highPassFilter, .x = 13, .y = 162 },
    { .text = "IN", .title = "IN switch", .selector = Selector::inSwitch, .x = 43, .y = 162 },
    { .text = "M", .title = "Mute", .selector = Selector::mixerMute, .x = 13, .y = 400, .on = turquoise, .isOfMixer = true },
    { .text = "S", .title = "Solo", .selector = Selector::mixerSolo, .x = 43, .y = 400, .on = orangeRed, .isOfMixer = true },
};

const juce::Rectangle<int> letterArea { 35, 94, 10, 10 };

}

MixerComponent::MixerComponent()
    : leftArrow (PresetBox::arrowDesign (false, RackPalette::windowColourProvider)),
      rightArrow (PresetBox::arrowDesign (true, RackPalette::windowColourProvider))
{
    // An opaque component has to paint its whole area, which the fillAll in paint does.
    setOpaque (true);
    setSize (80, 448);

    // The slider's values are decibels, but its handle moves along FaderLaw's curve. For example,
    // -4.5 dB is halfway between the points at -6 and -3 dB, so its position is halfway between
    // 68/134 and 80/134, which is 74/134 or about 0.55.
    fader.setNormalisableRange ({ FaderLaw::points.back().levelDb,
                                  FaderLaw::points.front().levelDb,
                                  [] (double, double, double position) { return FaderLaw::toDecibels (position); },
                                  [] (double, double, double levelDb) { return FaderLaw::toPosition (levelDb); } });
    fader.setNumDecimalPlacesToDisplay (1);
    fader.setDoubleClickReturnValue (true, 0.0);
    addSlider (fader, Selector::mixerFaderLevel, "fader", TRANS ("Mixer level"), { 18, 213, 38, 183 });

    gainKnob.setSliderStyle (juce::Slider::RotaryVerticalDrag);
    gainKnob.setHouseStyle (rackSliderStyle);
    gainKnob.setLook ({ .accentColour = turquoise, .drawsFromCentre = false, .valueColour = gainText });
    addSlider (gainKnob, Selector::inputGain, "gain", TRANS ("Input gain"), { 0, 32, 80, 80 });
    addSwitches();

    selectionBox.onChange = [this] { writeSelection(); };
    addControl (selectionBox, "input", TRANS ("Input"), { 10, 8, 60, 16 });

    panSlider.setRange (-64.0, 64.0);
    panSlider.setDoubleClickReturnValue (true, 0.0);
    addSlider (panSlider, Selector::mixerPan, "pan", TRANS ("Pan"), { 4, 190, 72, 20 });

    leftArrow.onClick = [this] { showSideOfPair (true); };
    rightArrow.onClick = [this] { showSideOfPair (false); };
    addControl (leftArrow, "left", TRANS ("Left channel"), { 0, 30, 10, 20 });
    addControl (rightArrow, "right", TRANS ("Right channel"), { 70, 30, 10, 20 });

    applyColourScheme();
    // addControl has made every control visible, and there is no channel yet, so this first
    // refresh settles which ones stay visible.
    refresh();
}

MixerComponent::~MixerComponent()
{
    // Members are destroyed before the base classes, so the listening ends here, while the
    // controls still exist.
    stopListeningToAll();
}

void MixerComponent::addControl (juce::Component& control, const char* id, const juce::String& title, juce::Rectangle<int> area)
{
    control.setComponentID (id);
    control.setTitle (title);
    control.setBounds (area);
    addAndMakeVisible (control);
}

void MixerComponent::addSlider (juce::Slider& slider,
                                std::int32_t selector,
                                const char* id,
                                const juce::String& title,
                                juce::Rectangle<int> area)
{
    // The property is looked up at each change and not captured, so that after setChannel the same
    // callback writes to the new channel.
    slider.onValueChange = [this, &slider, selector] { writeProperty (getProperty<double> (selector), slider.getValue()); };
    addControl (slider, id, title, area);
}

void MixerComponent::addSwitches()
{
    // With too few rows the loops would read past the end of the table; a surplus row would get no
    // button.
    static_assert (std::size (switchRows) == numSwitches);

    for (size_t i = 0; i < numSwitches; ++i)
    {
        const auto& row = switchRows[i];
        auto& button = switches[i];
        // One of the texts has bytes outside ASCII, which juce::String's plain constructor from
        // const char* doesn't accept.
        button.setButtonText (juce::String::fromUTF8 (row.text));
        button.setColour (juce::TextButton::buttonOnColourId, row.on);
        button.setColour (juce::TextButton::textColourOnId, switchOnText);
        button.onClick = [this, &button, &row] { writeSwitch (button, row.selector); };
        button.takesRightClicks = row.selector == Selector::mixerSolo;
        addControl (button, row.title, TRANS (row.title), { row.x, row.y, 24, 22 });
    }
}

// setColour stores a finished colour, not a pair for both schemes, so these colours have to be set
// again when the look and feel changes.
void MixerComponent::applyColourScheme()
{
    fader.setCapImage (getSchemeImage ("mixer-cap"));

    for (auto& button : switches)
    {
        button.setColour (juce::TextButton::buttonColourId, Palette::frame);
        button.setColour (juce::TextButton::textColourOffId, Palette::buttonText);
    }
}

void MixerComponent::paint (juce::Graphics& g)
{
    g.fillAll (RackPalette::window);
    g.setColour (Palette::inactiveText);
    g.setFont (labelFont (12.0f));
    g.drawText (sideLetter, letterArea, juce::Justification::centred);
    g.drawImage (getSchemeImage ("pan-scale"), { 13.0f, 190.0f, 54.0f, 6.0f });
    g.drawImage (getSchemeImage ("mixer-scale"), { 12.0f, 216.0f, 54.0f, 172.0f });
}

//==============================================================================
void MixerComponent::setChannel (AudioChannel* newChannel)
{
    // The new channel is stored first because getProperty, used for the registrations below, reads
    // from it. Giving the same channel again leaves the registrations as they are.
    if (std::exchange (channel, newChannel) == newChannel)
        return;

    stopListeningToAll();
    // triggerAsyncUpdate merges requests that are still pending, so a burst of changes leads to
    // one refresh, later and on the message thread.
    const auto follow = [this] (AudioPropertyBase* property) { listenTo (property, [this] { triggerAsyncUpdate(); }); };

    for (const auto selector : { Selector::mixerFaderLevel, Selector::mixerPan, Selector::inputGain })
        follow (getProperty<double> (selector));

    for (const auto& row : switchRows)
        follow (getProperty<bool> (row.selector));

    follow (getProperty<minMaxRange> (Selector::inputGainRange));
    follow (getProperty<int> (Selector::inputSelection));
    refresh();
}

void MixerComponent::handleAsyncUpdate()
{
    refresh();
}

void MixerComponent::refresh()
{
    // If the value can't be read, the slider keeps its last one.
    if (const auto levelDb = readProperty (getProperty<double> (Selector::mixerFaderLevel)))
        fader.setValue (*levelDb, juce::dontSendNotification);

    if (const auto pan = readProperty (getProperty<double> (Selector::mixerPan)))
        panSlider.setValue (*pan, juce::dontSendNotification);

    // refreshArrows must come after refreshSelection, because it goes by whether the selection box
    // is visible.
    refreshSwitches();
    refreshGain();
    refreshSelection();
    refreshArrows();
}

void MixerComponent::refreshSwitches()
{
    for (size_t i = 0; i < numSwitches; ++i)
    {
        const auto isOn = readProperty (getProperty<bool> (switchRows[i].selector));
        // Without a value, mute and solo stay visible and keep their last state, while the other
        // six switches disappear.
        switches[i].setVisible (isOn.has_value() || switchRows[i].isOfMixer);

        if (isOn.has_value())
            switches[i].setToggleState (*isOn, juce::dontSendNotification);
    }
}

void MixerComponent::refreshGain()
{
    const auto range = readProperty (getProperty<minMaxRange> (Selector::inputGainRange));
    const auto gain = readProperty (getProperty<double> (Selector::inputGain));
    // A range without width, such as 0 to 0, leaves nothing to turn, and a slider's range needs
    // its end above its start, so the knob is hidden then.
    gainKnob.setVisible (range && gain && range->minimum < range->maximum);

    if (gainKnob.isVisible())
    {
        // The range is set before the value, because the slider limits a value to the range it has
        // at that moment.
        gainKnob.setRange (range->minimum, range->maximum, 1.0);
        gainKnob.setValue (*gain, juce::dontSendNotification);
    }
}

void MixerComponent::refreshSelection()
{
    auto* selection = channel != nullptr ? channel->getInputSelectionProperty() : nullptr;
    selectionBox.clear (juce::dontSendNotification);
    selectionBox.setVisible (isAvailable (selection));

    if (! selectionBox.isVisible())
        return;

    const auto selected = selection->getValue();

    // An item's id is its choice's position, counted from 1.
    for (int itemId = 1; const auto& choice : selection->getChoices())
    {
        // A name that can't be read counts as empty. Such a choice gets no item, yet itemId still
        // advances, so that an id minus 1 remains the choice's position for writeSelection.
        if (const juce::String name (readProperty (choice.name.get()).value_or ("")); name.isNotEmpty())
        {
            selectionBox.addItem (name, itemId);

            // If the selected choice has no name, the box is left without a selection.
            if (choice.identifier == selected)
                selectionBox.setSelectedId (itemId, juce::dontSendNotification);
        }

        ++itemId;
    }
}

void MixerComponent::refreshArrows()
{
    // The box is visible only for a selection that came from a channel, which is why channel isn't
    // tested for null here.
    const auto* partner = selectionBox.isVisible() ? channel->getLinkedPartner() : nullptr;
    leftArrow.setVisible (partner != nullptr);
    rightArrow.setVisible (partner != nullptr);

    const juce::String letter (partner == nullptr ? "" : (channel->index < partner->index ? "L" : "R"));

    // exchange returns the previous letter, so the small area is painted again only if the letter
    // differs.
    if (std::exchange (sideLetter, letter) != letter)
        repaint (letterArea);
}

//==============================================================================
void MixerComponent::writeSwitch (const CustomTextButton& button, std::int32_t selector)
{
    // A right click on solo sets whether the channel is an input of the master mix.
    if (selector != Selector::mixerSolo || ! button.lastClickWasRightButton)
        writeProperty (getProperty<bool> (selector), button.getToggleState());
    else if (auto* masterInput = dynamic_cast<MasterMixerInputChannel*> (channel))
        writeProperty (masterInput->getMasterMixInputProperty(), button.getToggleState());
}

void MixerComponent::writeSelection()
{
    auto* selection = channel != nullptr ? channel->getInputSelectionProperty() : nullptr;
    const auto position = selectionBox.getSelectedId() - 1;

    // Reverses the numbering of refreshSelection: id 2 is position 1, and that choice's identifier
    // is written. Without a selected item the position is -1 and nothing is written.
    if (isAvailable (selection) && juce::isPositiveAndBelow (position, selection->getChoices().size()))
        selection->setValue (selection->getChoices()[static_cast<size_t> (position)].identifier);
}

void MixerComponent::showSideOfPair (bool left)
{
    auto* partner = channel != nullptr ? channel->getLinkedPartner() : nullptr;

    // On channel 5 with partner 4, the left arrow finds 4 < 5 and switches to 4. The right arrow
    // changes nothing there, since 5 is already the right side.
    if (partner != nullptr && (partner->index < channel->index) == left)
        setChannel (partner);
}

}
