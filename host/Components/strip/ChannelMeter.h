#pragma once

#include "host/Components/meter/Meter.h"

#include <algorithm>

namespace Vantor::Mirel
{

/** Places the level meter in the upper part of a channel strip. */
class ChannelMeter final : public juce::Component
{
public:
    explicit ChannelMeter (bool isStereo) : meter (isStereo) { addAndMakeVisible (meter); }

    void resized() override
    {
        meter.setBounds (meter.isStereo() ? 37 : 31, 11, meter.isStereo() ? 29 : 22, std::max (72, getHeight() - 19));
    }

    Meter meter;
};

}
