/*
 * Shows one equaliser band as an icon button that selects it and an "On" button that switches it.
 * Clicks go to the model, which is then told to refresh; the buttons themselves change only when
 * the owner calls setBandState() and setButtonStates().
 */
#include "kit/displays/EQBandControl.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"
#include "kit/widgets/Palette.h"

namespace Vantor
{

EQBandControl::EQBandControl (EqualiserModel& modelToShow, int bandToShow, const char* shelfIconToUse, const char* peakIconToUse, juce::Colour selectedColourToUse)
    : model (modelToShow), band (bandToShow), shelfIcon (shelfIconToUse), peakIcon (peakIconToUse), selectedColour (selectedColourToUse)
{
    // Bands count from 0, but their titles from 1.
    bandButton.setTitle (TRANS ("Band") + " " + juce::String (band + 1));
    bandButton.onClick = [this] { bandClicked(); };
    addAndMakeVisible (bandButton);

    bypassButton.setButtonText ("On");
    bypassButton.onClick = [this] { bypassClicked(); };
    addAndMakeVisible (bypassButton);

    applyColours();
    setBandState (true, false);
    setOpaque (true);
    // Comes after both buttons exist, as the change of size calls resized(), which places them for
    // exactly 80 by 20.
    setSize (80, 20);
}

void EQBandControl::setBandState (bool isOn, bool isPeak)
{
    const auto icon = [name = juce::String (isPeak ? peakIcon : shelfIcon)] (const char* state) { return kitArtwork().getImage (name + state); };

    const auto normal = icon (isOn ? "-on" : "-off");
    // A band that is off keeps the brightness of its selection colour but loses the hue.
    const auto selected = isOn ? selectedColour : juce::Colour::greyLevel (selectedColour.getPerceivedBrightness());
    bandButton.setImages (false, true, true, normal, 1.0f, {}, normal, 1.0f, juce::Colour (0xf9ffffff), icon ("-selected"), 1.0f, selected);
}

void EQBandControl::setButtonStates (bool isSelected, bool isOn)
{
    // Without a notification, showing the model's state can't set off the click handlers and write
    // to the model again.
    bandButton.setToggleState (isSelected, juce::dontSendNotification);
    bypassButton.setToggleState (isOn, juce::dontSendNotification);
}

void EQBandControl::applyColours()
{
    // Both states share one background, so the text colour alone tells on from off.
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
    // The new state is derived from the model and not from the button, which doesn't toggle itself
    // on a click.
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
