#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <memory>

namespace Vantor
{

/** An effect's audio processing: reads the parameters, and runs the sound core with them. */
class EffectSound
{
public:
    virtual ~EffectSound() = default;

    /** Called while no audio is running. All memory must be allocated here. */
    virtual void prepare (double sampleRate, int maximumBlockSize, int numChannels) = 0;

    /** Audio thread: called before the first block after prepareToPlay or a reset. Clears filters and envelopes; that
        block's settings apply without smoothing.
    */
    virtual void reset() noexcept = 0;

    /** Audio thread: called before the first block after a bypass. Clears filter state that has become stale; that block's
        settings apply without smoothing.
    */
    virtual void forgetSignal() noexcept = 0;

    /** Audio thread: while the sound doesn't follow the parameters, it plays on as if nobody changed them. */
    void setFollowing (bool shouldFollow) noexcept { isFollowing = shouldFollow; }

    /** Audio thread: called once for each of the DAW's blocks in which the sound follows the parameters. The block may then be
        processed in several pieces.
    */
    virtual void beginBlock() noexcept {}

    /** Audio thread: one or two channels, never more samples than prepared for. Denormals are off. Not called while the
        effect is bypassed, except during the bypass fade.
    */
    virtual void process (juce::AudioBuffer<float>&) noexcept = 0;

protected:
    bool isFollowing = true;
};

/** Creates the sound for a processor. PluginEntry.cpp supplies it, so a Print build, which passes nullptr, links no
    sound code.
*/
template <typename Processor>
using SoundMaker = std::unique_ptr<EffectSound> (*) (Processor&);

}
