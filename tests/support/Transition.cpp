/*
 * Plays a steady sine through a processor, makes a change in the middle, and works out from the
 * recorded first channel how much it burst, clicked or fell silent. Note plays, records and
 * analyses. One function plays in real time on a second thread while the caller makes the change;
 * the other renders everything on the calling thread. Neither prepares the processor, so that must
 * have happened before.
 */
#include "tests/support/Transition.h"

#include "tests/support/HeapCalls.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <thread>
#include <vector>

namespace Vantor::Test
{

namespace
{

constexpr auto frequency = 110.0;
// This much sound just before the change and at the end of the recording serves as the reference.
constexpr int settledMs = 100;

/** Plays the note through a processor, and keeps what it makes of it. */
class Note
{
public:
    // All memory is taken here, so that playBlock itself can run under a heap counter.
    Note (juce::AudioProcessor& processorToPlay, const Playback& playbackToUse, int longestSeconds)
        : processor (processorToPlay),
          playback (playbackToUse),
          heard (static_cast<size_t> (longestSeconds * playback.sampleRate)),
          audio (2, playback.blockSize)
    {
    }

    int toSamples (int milliseconds) const { return static_cast<int> (milliseconds * playback.sampleRate / 1000.0); }
    // playBlock does not check for space itself.
    bool hasSpace() const { return numHeard + playback.blockSize <= static_cast<int> (heard.size()); }

    void playBlock (bool isBypassed)
    {
        const int position = numHeard;

        for (int i = 0; i < playback.blockSize; ++i)
        {
            // The phase follows from the absolute position, so the sine has no seam between
            // blocks.
            const auto phase = juce::MathConstants<double>::twoPi * frequency * (position + i) / playback.sampleRate;

            for (int channel = 0; channel < 2; ++channel)
                audio.setSample (channel, i, 0.355f * static_cast<float> (std::sin (phase)));
        }

        if (isBypassed)
            processor.processBlockBypassed (audio, midi);
        else
            processor.processBlock (audio, midi);

        juce::FloatVectorOperations::copy (heard.data() + position, audio.getReadPointer (0), playback.blockSize);
        // The count rises only after the samples are in place, as another thread may be waiting
        // for it.
        numHeard = position + playback.blockSize;
    }

    /** Describes a change that was made at this sample. */
    Transition describe (int begin) const;

    std::atomic<int> numHeard { 0 };

private:
    float peakOf (const std::vector<float>& samples, int start, int length) const
    {
        const auto range = juce::FloatVectorOperations::findMinAndMax (samples.data() + start, length);
        return std::max (-range.getStart(), range.getEnd());
    }

    // Four passes at 2 kHz weaken the 110 Hz note by some 200 dB in theory, which leaves clicks
    // and the effect's own high harmonics.
    std::vector<float> takeHighs() const
    {
        auto highs = heard;

        for (int pass = 0; pass < 4; ++pass)
        {
            juce::IIRFilter filter;
            filter.setCoefficients (juce::IIRCoefficients::makeHighPass (playback.sampleRate, 2000.0));
            filter.processSamples (highs.data(), static_cast<int> (highs.size()));
        }

        return highs;
    }

    juce::AudioProcessor& processor;
    const Playback playback;
    std::vector<float> heard;
    juce::AudioBuffer<float> audio;
    juce::MidiBuffer midi;
};

Transition Note::describe (int begin) const
{
    // At 48 kHz a period is 436 samples. A window of that length holds a peak of the note wherever
    // it starts, so zero crossings don't pass for gaps.
    const int end = numHeard, settled = toSamples (settledMs), period = juce::roundToInt (playback.sampleRate / frequency);
    const auto before = peakOf (heard, begin - settled, settled), after = peakOf (heard, end - settled, settled);
    const auto highs = takeHighs();
    const auto settledHighs = std::max (peakOf (highs, begin - settled, settled), peakOf (highs, end - settled, settled));

    constexpr int step = 32;
    auto loudest = 0.0f;
    int gap = 0, longestGap = 0;

    for (int i = begin; i + period <= end; i += step)
    {
        const auto level = peakOf (heard, i, period);
        loudest = std::max (loudest, level);
        // Quiet means more than 20 dB below the softer of the two settled levels. One louder
        // window ends the gap.
        gap = level < 0.1f * std::min (before, after) ? gap + step : 0;
        longestGap = std::max (longestGap, gap);
    }

    // The settled highs are subtracted so that steady distortion is no click. A gap counts window
    // starts, so one period is added: 18 quiet windows make 18 * 32 + 436 = 1012 samples, or 21 ms
    // at 48 kHz.
    return { .burstDb = juce::Decibels::gainToDecibels (static_cast<double> (loudest / std::max (before, after)), -300.0),
             .clickDbfs = juce::Decibels::gainToDecibels (static_cast<double> (peakOf (highs, begin, end - begin) - settledHighs), -300.0),
             .gapMs = 1000.0 * (longestGap > 0 ? longestGap + period : 0) / playback.sampleRate,
             .isReliable = true };
}

}

Transition hearTransition (juce::AudioProcessor& processor, const std::function<void()>& change, const std::atomic<bool>* isBypassed, const Playback& playback)
{
    Note note (processor, playback, 20);
    std::atomic<bool> hasEnded { false }, wasLate { false };

    std::thread workstation ([&] {
        const HeapCalls heapCalls;
        const auto start = std::chrono::steady_clock::now();

        while (! hasEnded && note.hasSpace())
        {
            note.playBlock (isBypassed != nullptr && *isBypassed);

            // Each deadline counts from the start, so that errors in sleeping don't add up.
            const auto next = start + std::chrono::duration<double> (note.numHeard / playback.sampleRate);
            wasLate = wasLate || std::chrono::steady_clock::now() > next + std::chrono::milliseconds (50);
            std::this_thread::sleep_until (next);
        }

        // The counter belongs to this thread, so it is read here and not after the join.
        EXPECT_EQ (heapCalls.count(), 0);
    });

    const auto playOn = [&] (int milliseconds) {
        // The end is fixed when the lambda is made. A failed expectation doesn't return, so the
        // thread is still joined.
        EXPECT_TRUE (waitUntil ([&, end = note.numHeard + note.toSamples (milliseconds)] { return note.numHeard >= end; }));
    };

    playOn (200);
    const int begin = note.numHeard;
    change();
    playOn (1000);
    hasEnded = true;
    // The recording has no lock; it may be read only once the thread has ended.
    workstation.join();

    auto transition = note.describe (begin);
    transition.isReliable = ! wasLate;
    return transition;
}

Transition renderTransition (juce::AudioProcessor& processor, const Playback& playback, const std::function<void()>& change)
{
    Note note (processor, playback, 3);

    const auto playOn = [&] (int milliseconds) {
        for (const int end = note.numHeard + note.toSamples (milliseconds); note.numHeard < end;)
            note.playBlock (false);
    };

    // The lead-in must be longer than the settled stretch that describe reads before the change.
    // Both runs together must fit into the note's three seconds.
    playOn (500);
    const int begin = note.numHeard;
    change();
    playOn (1500);
    return note.describe (begin);
}

}
