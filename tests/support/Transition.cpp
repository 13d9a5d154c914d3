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

constexpr auto sampleRate = 48000.0, frequency = 110.0;
constexpr int blockSize = 256, settledMs = 100;

int toSamples (int milliseconds) { return milliseconds * static_cast<int> (sampleRate) / 1000; }

float peakOf (const std::vector<float>& audio, int start, int length)
{
    const auto range = juce::FloatVectorOperations::findMinAndMax (audio.data() + start, length);
    return std::max (-range.getStart(), range.getEnd());
}

std::vector<float> takeHighs (std::vector<float> audio)
{
    for (int pass = 0; pass < 4; ++pass)
    {
        juce::IIRFilter filter;
        filter.setCoefficients (juce::IIRCoefficients::makeHighPass (sampleRate, 2000.0));
        filter.processSamples (audio.data(), static_cast<int> (audio.size()));
    }

    return audio;
}

}

Transition hearTransition (juce::AudioProcessor& processor, const std::function<void()>& change, const std::atomic<bool>* isBypassed)
{
    constexpr int longestSeconds = 20;

    std::vector<float> heard (static_cast<size_t> (longestSeconds * sampleRate));
    std::atomic<int> numHeard { 0 };
    std::atomic<bool> hasEnded { false }, wasLate { false };

    std::thread workstation ([&] {
        juce::AudioBuffer<float> audio (2, blockSize);
        juce::MidiBuffer midi;
        const HeapCalls heapCalls;
        const auto start = std::chrono::steady_clock::now();

        for (int position = 0; ! hasEnded && position + blockSize <= static_cast<int> (heard.size()); position += blockSize)
        {
            for (int i = 0; i < blockSize; ++i)
            {
                const auto phase = juce::MathConstants<double>::twoPi * frequency * (position + i) / sampleRate;

                for (int channel = 0; channel < 2; ++channel)
                    audio.setSample (channel, i, 0.355f * static_cast<float> (std::sin (phase)));
            }

            if (isBypassed != nullptr && *isBypassed)
                processor.processBlockBypassed (audio, midi);
            else
                processor.processBlock (audio, midi);

            juce::FloatVectorOperations::copy (heard.data() + position, audio.getReadPointer (0), blockSize);
            numHeard = position + blockSize;

            const auto next = start + std::chrono::duration<double> (numHeard / sampleRate);
            wasLate = wasLate || std::chrono::steady_clock::now() > next + std::chrono::milliseconds (50);
            std::this_thread::sleep_until (next);
        }

        EXPECT_EQ (heapCalls.count(), 0);
    });

    const auto playOn = [&] (int milliseconds) {
        EXPECT_TRUE (waitUntil ([&, end = numHeard + toSamples (milliseconds)] { return numHeard >= end; }));
    };

    playOn (200);
    const int begin = numHeard;
    change();
    playOn (1000);
    hasEnded = true;
    workstation.join();

    const int end = numHeard, settled = toSamples (settledMs), period = juce::roundToInt (sampleRate / frequency);
    const auto before = peakOf (heard, begin - settled, settled), after = peakOf (heard, end - settled, settled);
    const auto highs = takeHighs (heard);
    const auto settledHighs = std::max (peakOf (highs, begin - settled, settled), peakOf (highs, end - settled, settled));

    auto loudest = 0.0f;
    int gap = 0, longestGap = 0;

    for (int i = begin; i + period <= end; i += blockSize / 8)
    {
        const auto level = peakOf (heard, i, period);
        loudest = std::max (loudest, level);
        gap = level < 0.1f * std::min (before, after) ? gap + blockSize / 8 : 0;
        longestGap = std::max (longestGap, gap);
    }

    return { .burstDb = juce::Decibels::gainToDecibels (static_cast<double> (loudest / std::max (before, after)), -300.0),
             .clickDbfs = juce::Decibels::gainToDecibels (static_cast<double> (peakOf (highs, begin, end - begin) - settledHighs), -300.0),
             .gapMs = 1000.0 * (longestGap > 0 ? longestGap + period : 0) / sampleRate,
             .isReliable = ! wasLate };
}

}
