#pragma once

#include "platform/Published.h"
#include "rack/effects/FXProcessor.h"

#include <memory>
#include <optional>
#include <vector>

namespace Vantor::Rack
{

/** The rack's effects in the order in which they play. The message thread edits the list, and the audio thread gets a
    copy of it, which keeps an effect alive until the last block has left it.
*/
class EffectSlots
{
public:
    using List = std::vector<std::shared_ptr<FXProcessor>>;

    //==============================================================================
    // Message thread. Indexes must be those of slots.

    const List& get() const noexcept { return slots; }

    /** Prepares the effect if the rack is prepared. */
    void append (std::shared_ptr<FXProcessor>);
    void remove (int index);
    void move (int destination, int source);

    /** While it is held no effect is prepared. */
    const juce::CriticalSection& getPreparationLock() const noexcept { return lock; }

    //==============================================================================
    /** Any thread, between blocks. */
    void prepare (double sampleRate, int blockSize, int numChannels);
    void release();

    /** Any thread, the audio thread too. */
    void reset() noexcept;

    /** Audio thread: runs the effects that are not bypassed. */
    void process (juce::AudioBuffer<float>&, juce::MidiBuffer&) noexcept;

    /** Audio thread: a block passes all effects by. */
    void skipBlock() noexcept;

private:
    struct Preparation
    {
        double sampleRate;
        int blockSize;
        int numChannels;
    };

    void publish();

    juce::CriticalSection lock; // guards the preparation, and changes of the list
    std::optional<Preparation> preparation;
    List slots;
    Platform::Published<const List> playing;
};

}
