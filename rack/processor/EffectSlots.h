#pragma once

#include "platform/Published.h"
#include "rack/effects/FXProcessor.h"

#include <atomic>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Vantor::Rack
{

/** The rack's effects in the order in which they process the audio. The message thread edits the list. The audio thread plays the
    former one until it is told to follow, and a removed effect lives for that long. RackProcessor owns it.
*/
class EffectSlots
{
public:
    using List = std::vector<std::shared_ptr<FXProcessor>>;

    //==============================================================================
    // Message thread.

    const List& get() const noexcept { return slots; }

    /** Replaces the list. If the rack is prepared, so are the effects that join it. */
    void set (List);

    /** Lets go of removed effects that are no longer heard. */
    void freeRemoved();

    /** Prepares the effects that are about to join the list, so that set has nothing left to do. */
    void prepareNewcomers (const List&);

    /** No effect is prepared while this lock is held. */
    const juce::CriticalSection& getPreparationLock() const noexcept { return lock; }

    //==============================================================================
    /** Any thread, but never during a block. */
    void prepare (double sampleRate, int blockSize, int numChannels);
    void release();

    /** Any thread, including the audio thread: resets all effects. */
    void reset() noexcept;

    //==============================================================================
    // Audio thread.

    /** Called at the start of each block. Without following, neither the list nor the effects' values change for it. */
    void setFollowing (bool) noexcept;

    /** Runs the effects. */
    void process (juce::AudioBuffer<float>&, juce::MidiBuffer&) noexcept;

    /** Called before the first block after the whole chain was skipped or edited. */
    void resume() noexcept;

private:
    struct Preparation
    {
        double sampleRate;
        int blockSize;
        int numChannels;
    };

    struct Chain
    {
        Chain (List present, List heardBefore, bool isHeardAtOnce)
            : effects (std::move (present)), former (std::move (heardBefore)), isHeard (isHeardAtOnce)
        {
        }

        const List effects, former;
        mutable std::atomic<bool> isHeard; // from then on the former effects are not needed
    };

    juce::CriticalSection lock; // guards the preparation, and changes of the list
    std::optional<Preparation> preparation;
    List slots;
    Platform::Published<const Chain> playing;
    bool isFollowing = true; // in this block
};

}
