#pragma once

#include "kit/dsp/MuteFade.h"

#include <atomic>

namespace Vantor
{

/** Lets an edit of a sound be heard as one change, whenever the next blocks come. The sound plays on as it was until the edit is
    complete. Then it fades out, and the edited one fades in.
*/
class EditFade
{
public:
    /** Any thread but the audio thread, and prepare never during a block. */
    void prepare (double sampleRate) noexcept;
    void release() noexcept { procState = unprepared; }

    /** Any thread but the audio thread, and one at a time: the sound is edited between these calls. The first one only waits for the
        end of a block that runs at this moment, and the second one for nothing. Neither does anything while the sound is not prepared.
    */
    void beginEdit() noexcept;
    void endEdit (bool isHeard = true) noexcept;

    //==============================================================================
    // Audio thread.

    /** Exists while a block is processed, before anything that an edit changes is read. */
    class ScopedBlock
    {
    public:
        explicit ScopedBlock (EditFade& owner) noexcept : numBlockEdges (owner.numBlockEdges) { ++numBlockEdges; }
        ~ScopedBlock() { ++numBlockEdges; }

    private:
        std::atomic<unsigned>& numBlockEdges;

        JUCE_DECLARE_NON_COPYABLE (ScopedBlock)
    };

    enum class Sound
    {
        current,
        edited, // from this block on
        former // an edit is not heard yet
    };

    /** Called at the start of each block. Returns what it must play. While nothing is heard, an edit needs no fade. */
    Sound begin (bool isHeard) noexcept;

    /** Fades what was made of the block. */
    void process (juce::AudioBuffer<float>&) noexcept;

    /** Called when nothing was heard before this block, so that it begins at full level. */
    void skip() noexcept;

protected:
    /** The rack's log shows these numbers. */
    enum State
    {
        unprepared,
        running,
        fadingIn, // the edit is complete
        editing,
        silent // only for the log
    };

    State enter (State) noexcept;
    void waitForBlock() const noexcept;

    std::atomic<State> procState { unprepared };
    std::atomic<bool> hasFadedIn { false }, hasFadedOut { false };

private:
    std::atomic<unsigned> numBlockEdges { 0 }; // odd while a block is processed
    State stateBefore = running; // the edit

    MuteFade mute;
    bool isFadingOut = false; // in this block
};

}
