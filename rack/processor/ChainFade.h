#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <atomic>

namespace Vantor::Rack
{

/** Silences the rack while its chain is edited. The message thread asks for a fade-out and a fade-in, and the audio
    thread makes each of them within one block. RackProcessor owns it.

    The fades only prevent clicks. The chain can be edited safely even if no block comes in time.
*/
class ChainFade
{
public:
    /** Any thread but the audio thread. */
    void prepare() noexcept { procState = running; }
    void release() noexcept { procState = unprepared; }
    void logWithState (const juce::String& message);

    /** Message thread: fadeOut returns when the rack is silent, or after 100 ms. fadeIn returns at once. Neither does
        anything while the rack is not prepared.
    */
    void fadeOut();
    void fadeIn();

    /** Audio thread: fades or clears the block and returns true, or returns false if the chain must process it. */
    bool process (juce::AudioBuffer<float>&) noexcept;

    /** Audio thread: called when nothing was heard before this block, so that it begins at full level. */
    void skipFadeIn() noexcept;

    /** Any thread but the audio thread: logs the fades that the audio thread has made since the last call. */
    void writeDueLogLines();

private:
    /** The log shows these numbers. */
    enum State
    {
        unprepared,
        running,
        fadingIn,
        fadingOut,
        silent
    };

    std::atomic<State> procState { unprepared };
    std::atomic<bool> hasFadedIn { false }, hasFadedOut { false };
};

}
