#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <atomic>

namespace Vantor::Rack
{

/** The handshake by which the audio thread fades out before an edit of the chain, and in again after it. Each fade
    lasts one block. It is there for the ear: the chain is safe to edit also when no block comes in time.
*/
class ChainFade
{
public:
    /** Any thread but the audio thread. */
    void prepare() noexcept { procState = running; }
    void release() noexcept { procState = unprepared; }
    void logWithState (const juce::String& message);

    /** Message thread: returns when the rack is silent, or after 100 ms. Neither does anything while unprepared. */
    void fadeOut();
    void fadeIn();

    /** Audio thread: fades or clears the block. False when it is the chain's turn instead. */
    bool process (juce::AudioBuffer<float>&) noexcept;

    /** Writes to the log which fades the audio thread has made since the last call. */
    void writeDueLogLines();

private:
    /** The numbers stand in the log. */
    enum State
    {
        unprepared,
        running,
        fadingIn,
        fadingOut,
        silent
    };

    std::atomic<State> procState { unprepared };
    std::atomic<bool> hasGoneUp { false }, hasGoneDown { false };
};

}
