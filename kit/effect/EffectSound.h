#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <memory>

namespace Vantor
{

/** Makes the sound of an effect: reads the parameters, and runs the core with them. */
class EffectSound
{
public:
    virtual ~EffectSound() = default;

    /** While no audio runs. All memory is taken here. */
    virtual void prepare (double sampleRate, int maximumBlockSize, int numChannels) = 0;

    /** Audio thread: before the first block after a preparation or a reset. Clears filters and envelopes; the settings of
        that block count at once.
    */
    virtual void reset() noexcept = 0;

    /** Audio thread: before the first block after a bypass, when what the filters remember is long past. */
    virtual void forgetSignal() noexcept = 0;

    /** Audio thread: once for each block of the host, which can be processed in several pieces. */
    virtual void beginBlock() noexcept {}

    /** Audio thread: one or two channels, never more samples than prepared for. Denormals are off. Not called while
        the effect is bypassed, but for the moment in which it fades.
    */
    virtual void process (juce::AudioBuffer<float>&) noexcept = 0;
};

/** Makes the sound for a processor. The entry file hands it over, so that a Print build, which gives nullptr, links none. */
template <typename Processor>
using SoundMaker = std::unique_ptr<EffectSound> (*) (Processor&);

}
