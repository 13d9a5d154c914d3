#include "kit/displays/EQBandControl.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/KitArtwork.h"

namespace Vantor
{

EQBandControl::EQBandControl (EqualiserModel& modelToShow, int bandToShow, const char* shelfIconToUse, const char* peakIconToUse, juce::Colour selectedColourToUse)
    : model (modelToShow), band (bandToShow), shelfIcon (shelfIconToUse), peakIcon (peakIconToUse), selectedColour (selectedColourToUse)
{
    bandButton.onClick = [this] { bandClicked(); };
    addAndMakeVisible (bandButton);

    bypassButton.setButtonText ("On");
    bypassButton.setLookAndFeel (&buttonLnf);
    bypassButton.onClick = [this] { bypassClicked(); };
    addAndMakeVisible (bypassButton);

    applyColours();
    setBandState (true, false);
    setOpaque (true);
    setSize (80, 20);
}

EQBandControl::~EQBandControl()
{
    bypassButton.setLookAndFeel (nullptr);
}

void EQBandControl::setBandState (bool isOn, bool isPeak)
{
    const auto icon = [name = juce::String (isPeak ? peakIcon : shelfIcon)] (const char* state) { return kitArtwork().getImage (name + state); };

    const auto normal = icon (isOn ? "-on" : "-off");
    const auto selected = isOn ? selectedColour : juce::Colour::greyLevel (selectedColour.getPerceivedBrightness());
    bandButton.setImages (false, true, true, normal, 1.0f, {}, normal, 1.0f, juce::Colour (0xf9ffffff), icon ("-selected"), 1.0f, selected);
}

void EQBandControl::setButtonStates (bool isSelected, bool isOn)
{
    bandButton.setToggleState (isSelected, juce::dontSendNotification);
    bypassButton.setToggleState (isOn, juce::dontSendNotification);
}

void EQBandControl::applyColours()
{
    const auto ground = schemeColour (0xff202022, 0xff2e3133);
    bypassButton.setColour (juce::TextButton::buttonColourId, ground);
    bypassButton.setColour (juce::TextButton::buttonOnColourId, ground);
    bypassButton.setColour (juce::TextButton::textColourOffId, schemeColour (0xff797986, 0xff787e84));
    bypassButton.setColour (juce::TextButton::textColourOnId, schemeColour (0xff43e2dd, 0xff43e2dd));
}

void EQBandControl::bandClicked()
{
    model.setSelectedBand (band);
    model.refreshFromParameters();
}

void EQBandControl::bypassClicked()
{
    model.setBandOn (band, ! model.isBandOn (band));
    model.refreshFromParameters();
}

void EQBandControl::paint (juce::Graphics& g)
{
    g.fillAll (schemeColour (0xff202022, 0xff2e3133));
}

void EQBandControl::resized()
{
    bandButton.setBounds (19, 1, 32, 18);
    bypassButton.setBounds (54, 1, 26, 18);
}

}
