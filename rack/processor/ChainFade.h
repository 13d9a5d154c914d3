#pragma once

#include "kit/dsp/MuteFade.h"

#include <atomic>

namespace Vantor::Rack
{

/** Silences the rack while its chain is edited. The message thread asks for a fade-out and a fade-in, and the audio
    thread makes them. RackProcessor owns it.

    The fades only prevent clicks. The chain can be edited safely even if no block comes in time.
*/
class ChainFade
{
public:
    /** Any thread but the audio thread, and prepare never during a block. */
    void prepare (double sampleRate) noexcept;
    void release() noexcept { procState = unprepared; }
    void logWithState (const juce::String& message);

    /** Message thread: fadeOut returns when the rack is silent, or after 100 ms. fadeIn returns at once. Neither does
        anything while the rack is not prepared.
    */
    void fadeOut();
    void fadeIn();

    /** Audio thread: called at the start of each block. Returns whether the chain has been edited since the last one. While
        the chain isn't heard, a fade-out ends at once.
    */
    bool begin (bool isHeard) noexcept;

    /** Audio thread: fades what the chain has made of the block. */
    void process (juce::AudioBuffer<float>&) noexcept;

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

    void endFadeOut() noexcept;

    std::atomic<State> procState { unprepared };
    std::atomic<bool> hasFadedIn { false }, hasFadedOut { false };

    MuteFade mute;
    bool isFadingOut = false; // in this block
};

}
