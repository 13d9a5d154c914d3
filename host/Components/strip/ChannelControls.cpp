/*
 * Connects two buttons to three properties of a mixer channel. Mute and solo each have a button
 * that shows them, while soloSafe has none of its own: the solo button's click handler can switch
 * it, and paintOverChildren shows it as a diagonal line across that button. setChannel moves all
 * three to another channel together.
 */
#include "host/Components/strip/ChannelControls.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"

namespace Vantor::Mirel
{

namespace
{

const juce::Colour muteColour (0xffff8230), soloColour (0xff02d0c3);

}

ChannelControls::ChannelControls()
    : muteButton ({ .name = "mute_button", .text = "M", .onColour = muteColour, .isLitWhilePressed = true }),
      soloButton ({ .name = "solo_button", .text = "S", .onColour = soloColour, .isLitWhilePressed = true }),
      mute (Id::mute, muteButton),
      solo (Id::solo, soloButton),
      soloSafe (Id::soloSafe, [this] (const auto&) { soloButton.repaint(); })
{
    describe (muteButton, "Mute", "Mute the signal to the mixer stereo output. \n\n* Command-click to mute all channels");
    describe (soloButton, "Solo",
              "Solo the channel - all other channels are muted (unless their solo button is engaged). \n\n"
              " * Command-click to solo all channels. \n"
              "* Control-click the solo button to engage solo-safe mode, where the channel remains unmuted regardless "
              "of the solo status of other channels.");

    // The target is chosen at the moment of the click. The new value is the opposite of the stored
    // one, not of the button's toggle state, which says nothing about soloSafe.
    soloButton.onClick = [this] {
        auto& switched = juce::ModifierKeys::currentModifiers.isCommandDown() ? soloSafe : solo;
        switched.write (! static_cast<bool> (switched.getValue()));
    };

    addAndMakeVisible (muteButton);
    addAndMakeVisible (soloButton);
}

void ChannelControls::setChannel (const juce::ValueTree& channel)
{
    for (auto* attachment : { &mute, &solo, &soloSafe })
        attachment->attachTo (channel);
}

// Painted over the children because the solo button would otherwise cover the line.
void ChannelControls::paintOverChildren (juce::Graphics& g)
{
    // A key that is soloed, hovered or pressed shows no line, even while soloSafe is set.
    if (! soloSafe.getValue() || soloButton.getToggleState() || soloButton.getState() != juce::Button::buttonNormal)
        return;

    // The inset keeps the line's ends inside the key: 24 x 22 px shrink to 17 x 15.
    const auto key = soloButton.getBounds().toFloat().reduced (3.5f);
    g.setColour (HostPalette::attention);
    g.drawLine ({ key.getBottomLeft(), key.getTopRight() }, 2.0f);
}

void ChannelControls::resized()
{
    muteButton.setBounds (12, 10, 24, 22);
    soloButton.setBounds (getWidth() - 36, 10, 24, 22);
}

}
