/*
 * Keeps a slider and the pan property of a mixer channel in step. The user's moves are written to
 * the tree, and values from the tree move the slider without notification, so they are not written
 * back. A reset writes to the tree as well, with a default that depends on the channel's place in
 * the device.
 */
#include "host/Components/strip/Pan.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/MixerColours.h"

#include <cmath>

namespace Vantor::Mirel
{

namespace
{

constexpr auto centre = 0.5;

double getDefaultPan (const juce::ValueTree& channel)
{
    auto device = channel;

    // Climbs to the ancestor directly below the dev node. From an invalid channel or a detached
    // tree it ends with an invalid device, which gives the centre.
    while (device.isValid() && ! device.getParent().hasType (Id::dev))
        device = device.getParent();

    // Only channels with an index below the number of hardware inputs count as inputs; the others
    // reset to the centre.
    const auto isInput = static_cast<int> (channel[Id::index]) < device.getChildWithName (Id::hwin).getNumChildren();

    if (! device.isValid() || ! isInput || ! channel[Id::isStereo])
        return centre;

    // In a stereo pair the even position goes hard left and the odd one hard right.
    return channel.getParent().indexOf (channel) % 2 == 0 ? 0.0 : 1.0;
}

}

Pan::Pan()
    : pan (Id::pan, [this] (double position) {
          // The slider needs a real position, so NaN is shown as the centre.
          slider.setValue (std::isnan (position) ? centre : position, juce::dontSendNotification);
      })
{
    describe (slider, "Channel Pan Control",
              "Set the left-right placement of the channel signal in the mixer stereo output. \n\n"
              "* Option-click to reset the pan to center (0) \n"
              "* Option+Command-click to set all pans in that mixer to center (0).");

    slider.onValueChange = [this] { pan.write (slider.getValue()); };
    addAndMakeVisible (slider);
    setChannelTree ({}, 0);
}

void Pan::setChannelTree (const juce::ValueTree& channel, int mixerIndex)
{
    pan.attachTo (channel);
    slider.setColour (juce::Slider::trackColourId, getMixerColour (mixerIndex));
}

void Pan::resetToDefault()
{
    pan.write (getDefaultPan (pan.getNode()));
}

void Pan::resized()
{
    constexpr auto inset = 13;
    slider.setBounds (inset, 0, getWidth() - 2 * inset, 20);
}

}
