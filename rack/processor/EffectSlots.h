#pragma once

#include "platform/Published.h"
#include "rack/effects/FXProcessor.h"

#include <memory>
#include <optional>
#include <vector>

namespace Vantor::Rack
{

/** The rack's effects in the order in which they process the audio. The message thread edits the list. The audio thread
    reads a copy, which keeps a removed effect alive until no block is inside it. RackProcessor owns it.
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

    /** Audio thread: runs the effects. */
    void process (juce::AudioBuffer<float>&, juce::MidiBuffer&) noexcept;

    /** Audio thread: called before the first block after the whole chain was skipped. */
    void resume() noexcept;

private:
    struct Preparation
    {
        double sampleRate;
        int blockSize;
        int numChannels;
    };

    juce::CriticalSection lock; // guards the preparation, and changes of the list
    std::optional<Preparation> preparation;
    List slots;
    Platform::Published<const List> playing;
};

}
