#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <functional>

namespace Vantor::Test
{

/** How a change sounds that is made while a processor plays a note of 110 Hz at -9 dBFS. */
struct Transition
{
    double burstDb; // the loudest moment, above the louder of the sounds before and after
    double clickDbfs; // the peak above 2 kHz, beyond what both sounds have there
    double gapMs; // how long it was 20 dB below the softer of both
    bool isReliable; // false if the machine was too busy to play in time
};

/** For which format the processor has been prepared. */
struct Playback
{
    double sampleRate = 48000.0;
    int blockSize = 256;
};

/** Plays the note in real time on a thread of its own, as a DAW does, and changes the processor meanwhile. The change may
    deliver messages. The sound has settled a second after it. No memory may be taken on the audio thread.

    @param isBypassed  the DAW's own bypass, if it has one
*/
Transition hearTransition (juce::AudioProcessor&, const std::function<void()>& change, const std::atomic<bool>* isBypassed = nullptr, const Playback& = {});

/** Plays the note as fast as it can, and makes the change between two blocks. Nothing is left to the machine then. */
Transition renderTransition (juce::AudioProcessor&, const Playback&, const std::function<void()>& change);

}
