/*
 * Shows one equaliser band as a filter icon and an on/off switch. A click does not change the
 * buttons directly: it writes to the EqualiserModel and asks it to refresh, and the new state
 * comes back through setBandState, which updates both buttons.
 */
#include "kit/displays/equaliser/EQBandControl.h"

#include "kit/displays/equaliser/FilterIcons.h"
#include "kit/widgets/Palette.h"

#include <utility>

namespace Vantor
{

EQBandControl::EQBandControl (EqualiserModel& modelToShow, int bandToShow, juce::Colour selectedColourToUse)
    : model (modelToShow), band (bandToShow), selectedColour (selectedColourToUse)
{
    bandButton.setTitle (TRANS ("Band") + " " + juce::String (band + 1));
    bandButton.onClick = [this] { bandClicked(); };
    addAndMakeVisible (bandButton);

    bypassButton.setButtonText (TRANS ("On"));
    // The title joins both texts, so the switch of band 0 reads "Band 1 On" when untranslated.
    bypassButton.setTitle (bandButton.getTitle() + " " + bypassButton.getButtonText());
    bypassButton.onClick = [this] { bypassClicked(); };
    addAndMakeVisible (bypassButton);

    applyColours();
    // This holds because paint fills the whole area.
    setOpaque (true);
    setSize (80, 20);
}

void EQBandControl::setBandState (const State& newState)
{
    // Stores the new state and compares it with the old one in one step, so a refresh without
    // changes costs next to nothing.
    if (std::exchange (state, newState) == newState)
        return;

    const FilterIcons icons (state.type);
    const auto& normal = state.isOn ? icons.on : icons.off;
    // A band that is off keeps the brightness of its colour but loses the hue.
    const auto tint = state.isOn ? selectedColour : juce::Colour::greyLevel (selectedColour.getPerceivedBrightness());

    // ImageButton also draws its down image while toggled on, so the toggle state set below brings
    // up the selected icon in this tint.
    bandButton.setImages (false, true, true, normal, 1.0f, {}, normal, 1.0f, juce::Colour (0xf9ffffff), icons.selected, 1.0f, tint);
    bandButton.setDescription (icons.title);
    bandButton.setToggleState (state.isSelected, juce::dontSendNotification);
    bypassButton.setToggleState (state.isOn, juce::dontSendNotification);
}

void EQBandControl::applyColours()
{
    const auto ground = Palette::well;
    bypassButton.setColour (juce::TextButton::buttonColourId, ground);
    bypassButton.setColour (juce::TextButton::buttonOnColourId, ground);
    bypassButton.setColour (juce::TextButton::textColourOffId, Palette::inactiveText);
    bypassButton.setColour (juce::TextButton::textColourOnId, Palette::signal);
}

void EQBandControl::bandClicked()
{
    model.setSelectedBand (band);
    model.refreshFromParameters();
}

void EQBandControl::bypassClicked()
{
    // The new value is the opposite of the model's, not of the button's toggle state, which
    // setBandState sets afterwards.
    model.setBandOn (band, ! model.isBandOn (band));
    model.refreshFromParameters();
}

void EQBandControl::paint (juce::Graphics& g)
{
    g.fillAll (Palette::well);
}

void EQBandControl::resized()
{
    bandButton.setBounds (19, 1, 32, 18);
    bypassButton.setBounds (54, 1, 26, 18);
}

}
