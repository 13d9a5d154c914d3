#pragma once

#include "rack/audio-system/AudioChannel.h"

namespace Vantor::Rack
{

/** A channel as an input of one of the interface's mixes. Each mix has its own fader, pan and mute for the channel. */
class MixerInputChannel : public AudioChannel
{
public:
    MixerInputChannel (bool isInputChannel, int indexInGroup, AudioDevice& owner, int mix)
        : AudioChannel (isInputChannel, indexInGroup, owner), mixNumber (mix)
    {
    }

    /** For the properties that each mix has separately, the upper 16 bits are the number of the mix. */
    int getElement (std::int32_t selector) const override
    {
        const auto isOfMix = selector == Selector::mixerFaderLevel || selector == Selector::mixerMute
                             || selector == Selector::mixerPan;

        return AudioChannel::getElement (selector) | (isOfMix ? mixNumber << 16 : 0);
    }

    const int mixNumber;
};

/** A channel as an input of the interface's master mix. */
class MasterMixerInputChannel : public MixerInputChannel
{
public:
    using MixerInputChannel::MixerInputChannel;

    auto* getMasterMixInputProperty() { return getBoolProperty (Selector::masterMixInput); }
};

}
