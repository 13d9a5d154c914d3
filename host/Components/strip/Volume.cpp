/*
 * Joins a fader and a number box to one volume property in decibels. Both send the user's input
 * through setValueFromUser, which limits and stores it, and show brings a stored value back to
 * both. The same component serves channels and masters: the type of the attached node decides the
 * description and the panel colour.
 */
#include "host/Components/strip/Volume.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/Components/strip/FaderScale.h"
#include "host/Components/strip/VolumeBoxInputFilter.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/MixerColours.h"

namespace Vantor::Mirel
{

namespace
{

constexpr int panelLeft = 13, panelWidth = 54;

}

Volume::Volume (bool isStereo)
    : faderLook (fader, std::make_unique<VolumeSliderLNF> (isStereo)),
      volume (Id::volume, [this] (const auto& volumeDb) { show (volumeDb); })
{
    // The slider works in positions from 0 to 1, so its value is converted to decibels before it
    // is stored.
    fader.onValueChange = [this] { setValueFromUser (volumeFromFaderPosition (fader.getValue())); };

    describe (numberBox, "Fader Level");
    numberBox.makeFilter = [] { return std::make_unique<VolumeBoxInputFilter>(); };
    numberBox.onEntry = [this] (double volumeDb) { setValueFromUser (volumeDb); };

    addAndMakeVisible (markings);
    addAndMakeVisible (fader);
    addAndMakeVisible (numberBox);
    setChannelTree ({}, 0);
}

void Volume::setChannelTree (const juce::ValueTree& channel, int mixerIndex)
{
    // Read before the attachment, because isMaster looks at the node that is attached at the time.
    const auto wasMaster = isMaster();
    volume.attachTo (channel);
    fader.setColour (juce::Slider::trackColourId, getMixerColour (mixerIndex));

    const juce::String resetHint (" \n\n* Option-click to reset the fader to 0dB");

    if (isMaster())
        describe (fader, "Master Fader", "Set the output level of the Mixer" + resetHint);
    else
        describe (fader, "Channel Fader", "Set the level of the channel signal in the mixer stereo output" + resetHint);

    // Only the panel colour in paint depends on the kind of node, so a switch between two channels
    // needs no repaint here.
    if (isMaster() != wasMaster)
        repaint();
}

void Volume::setValueFromUser (double volumeDb)
{
    // A typed 20 is stored as 6, and -60.5 as -60.
    volume.write (juce::jlimit (minVolumeDb, maxVolumeDb, volumeDb));
}

void Volume::show (double volumeDb)
{
    // With a notification, onValueChange would convert the position back and store it, so merely
    // showing a volume could change it.
    fader.setValue (faderPositionFromVolume (volumeDb), juce::dontSendNotification);
    numberBox.show (formatVolumeText (volumeDb));
}

bool Volume::isMaster() const
{
    return volume.getNode().hasType (Id::master);
}

void Volume::paint (juce::Graphics& g)
{
    g.setColour (isMaster() ? HostPalette::panel : HostPalette::strip);
    g.fillRect (panelLeft, 0, panelWidth, getHeight());
}

void Volume::resized()
{
    // The fader extends 2 px beyond the component at both ends.
    fader.setBounds (panelLeft, -2, panelWidth, getHeight() + 4);
    markings.setBounds (21, 12, 17, 138);
    numberBox.setBounds (24, 165, 32, 14);
}

}
