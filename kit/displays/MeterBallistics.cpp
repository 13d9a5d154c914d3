/*
 * Turns each pushed block into one measured value per channel, then lets follow combine this with
 * the channel's previous state into a new level and held peak. When nothing was pushed since the
 * last timer call, advance runs the same follow on silence instead. The two paths meet in the
 * channel's atomics: a push stores its result unconditionally, while advance gives way if the
 * levels have changed meanwhile. Settings are atomics too, gathered at the start of each call and
 * converted from seconds to samples.
 */
#include "kit/displays/MeterBallistics.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr auto relaxed = std::memory_order_relaxed;
constexpr float riseConstant = 2.1972246f; // ln 9: a one-pole filter's 10 to 90 % rise time, in time constants

float decibels (float magnitude) noexcept
{
    // A magnitude of 0 gives minus infinity and so ends at the floor, as do NaN and infinite
    // samples; 0.5 gives about -6 dB.
    const auto level = 20.0f * std::log10 (std::abs (magnitude));
    return std::isfinite (level) ? std::max (MeterBallistics::floorDb, level) : MeterBallistics::floorDb;
}

float finiteOrFloor (float level) noexcept
{
    return std::isfinite (level) ? level : MeterBallistics::floorDb;
}

}

MeterBallistics::MeterBallistics (int numChannels)
{
    setNumChannels (numChannels);
}

void MeterBallistics::setNumChannels (int newNumChannels)
{
    // Atomics can be neither copied nor moved, so the vector can't be resized; a new one replaces
    // it, and all levels start at the floor.
    channels = std::vector<MeterChannel> (static_cast<size_t> (std::max (0, newNumChannels)));
}

void MeterBallistics::setMode (MeterMode newMode) noexcept
{
    mode.store (newMode, relaxed);
}

void MeterBallistics::setTimeConstant (float fallDbPerSecond) noexcept
{
    timeConstant.store (fallDbPerSecond, relaxed);
}

void MeterBallistics::setSampleRate (double newSampleRate) noexcept
{
    jassert (newSampleRate > 0.0);
    sampleRate.store (static_cast<float> (newSampleRate), relaxed);
}

void MeterBallistics::setLinear (bool levelsAreSampleValues) noexcept
{
    linear.store (levelsAreSampleValues, relaxed);
}

void MeterBallistics::setAttackTime (float seconds) noexcept
{
    attackTime.store (seconds, relaxed);
}

void MeterBallistics::setPeakHold (float seconds) noexcept
{
    peakHoldSeconds.store (seconds, relaxed);
    // Setting a hold time also switches holding on, so a caller who wants it off has to call
    // setPeakHoldEnabled afterwards.
    peakHoldEnabled.store (true, relaxed);
}

void MeterBallistics::setPeakHoldEnabled (bool shouldHold) noexcept
{
    peakHoldEnabled.store (shouldHold, relaxed);
}

float MeterBallistics::getLevel (int channel) const noexcept
{
    return levelsOf (channel).level;
}

float MeterBallistics::getHeldPeak (int channel) const noexcept
{
    return levelsOf (channel).held;
}

// Leaves the two averaging stages as they are: they are plain floats, which measure writes on the
// pushing thread.
void MeterBallistics::reset() noexcept
{
    for (auto& channel : channels)
    {
        channel.levels.store ({}, relaxed);
        channel.samplesHeld.store (0, relaxed);
    }
}

void MeterBallistics::resetHeldPeaks() noexcept
{
    for (auto& channel : channels)
    {
        channel.levels.store ({ channel.levels.load (relaxed).level, floorDb }, relaxed);
        channel.samplesHeld.store (0, relaxed);
    }
}

void MeterBallistics::pushBuffer (const juce::AudioBuffer<float>& buffer) noexcept
{
    pushChannels (buffer.getArrayOfReadPointers(), buffer.getNumChannels(), buffer.getNumSamples());
}

void MeterBallistics::pushChannels (const float* const* data, int numChannels, int numSamples) noexcept
{
    // An empty block has no last sample to read, and follow would divide by its length. Returning
    // before the flag is set also lets advance go on with the fall.
    if (numSamples <= 0)
        return;

    pushedSinceAdvance.store (true, relaxed);
    const auto settings = currentSettings();

    for (int i = 0; i < std::min (numChannels, getNumChannels()); ++i)
    {
        auto& channel = channels[static_cast<size_t> (i)];
        update (channel, measure (channel, data[i], numSamples, settings), numSamples, settings);
    }
}

void MeterBallistics::pushPeak (int channel, float magnitude, int numSamples) noexcept
{
    if (numSamples <= 0 || ! juce::isPositiveAndBelow (channel, getNumChannels()))
        return;

    pushedSinceAdvance.store (true, relaxed);
    const auto settings = currentSettings();
    // In linear mode the value is taken as a level already; otherwise it is converted to dB. The
    // averaging stages are bypassed.
    update (channels[static_cast<size_t> (channel)], settings.linear ? finiteOrFloor (magnitude) : decibels (magnitude), numSamples, settings);
}

void MeterBallistics::advance (int elapsedMs) noexcept
{
    // The push has already applied the fall for its own samples, so falling here as well would
    // count that time twice.
    if (pushedSinceAdvance.exchange (false, relaxed))
        return;

    const auto settings = currentSettings();
    const auto silence = settings.linear ? 0.0f : floorDb;
    // Rounded up to whole samples: 33 ms at 44100 Hz are 1455.3 samples, so 1456 steps.
    const auto numSteps = static_cast<int> (std::ceil (static_cast<float> (elapsedMs) * sampleRate.load (relaxed) / 1000.0f));

    for (auto& channel : channels)
    {
        auto before = channel.levels.load (relaxed);
        State state { before, channel.samplesHeld.load (relaxed) };

        // The fall is computed sample by sample, so that a held peak without hold time stays equal to the level.
        for (int i = 0; i < numSteps && std::max (state.levels.level, state.levels.held) > floorDb; ++i)
            state = follow (state, silence, 1, settings);

        // If a push has stored other levels since they were loaded, the exchange fails and the
        // computed fall is dropped, so that it can't overwrite fresh audio. The hold count belongs
        // to these levels and is stored only with them.
        if (channel.levels.compare_exchange_strong (before, state.levels, relaxed))
            channel.samplesHeld.store (state.samplesHeld, relaxed);
    }
}

MeterBallistics::Settings MeterBallistics::currentSettings() const noexcept
{
    const auto rate = sampleRate.load (relaxed);

    // Rates per second become rates per sample: at 44100 Hz, a fall of 12 dB a second is about
    // 0.00027 dB a sample, and a hold of 3 s is 132300 samples.
    return { mode.load (relaxed), linear.load (relaxed), fallRate() / rate, attackTime.load (relaxed) * rate,
             peakHoldSeconds.load (relaxed) * rate, peakHoldEnabled.load (relaxed) };
}

float MeterBallistics::fallRate() const noexcept
{
    const auto rate = timeConstant.load (relaxed);

    // A rate of 0 is a valid setting that stops the fall; only a negative one leads to the
    // defaults below.
    if (rate >= 0.0f)
        return rate;

    switch (mode.load (relaxed))
    {
        case MeterMode::lastSample:
            return 0.0f;
        case MeterMode::averaging:
            return 5.0f;
        case MeterMode::peak:
            break;
    }

    return 12.0f;
}

float MeterBallistics::measure (MeterChannel& channel, const float* samples, int numSamples, const Settings& settings) const noexcept
{
    if (settings.mode == MeterMode::lastSample)
        return settings.linear ? finiteOrFloor (samples[numSamples - 1]) : decibels (samples[numSamples - 1]);

    if (settings.mode == MeterMode::peak)
    {
        const auto range = juce::FloatVectorOperations::findMinAndMax (samples, numSamples);

        // Linear values keep their sign: samples between -6 and -2 measure as -2, whereas the
        // other branch takes the larger magnitude.
        return settings.linear ? finiteOrFloor (range.getEnd())
                               : decibels (std::max (std::abs (range.getStart()), std::abs (range.getEnd())));
    }

    if (settings.linear)
        return floorDb; // the averaging mode has no linear output

    const auto coefficient = 11.1f / sampleRate.load (relaxed);
    auto a = juce::jlimit (-20.0f, 20.0f, channel.stage1);
    auto b = juce::jlimit (-20.0f, 20.0f, channel.stage2);
    auto largest = 0.0f;

    // Samples are taken in fours, and a remainder is left out: of 10 samples, the last 2 don't
    // count.
    for (int i = 0; i + 4 <= numSamples; i += 4)
    {
        // Half of the second stage is fed back into the first, so a steady magnitude settles at
        // two thirds: 0.3 ends at 0.2 in both stages.
        const auto half = b * 0.5f;

        for (int j = i; j < i + 4; ++j)
            a += (std::abs (samples[j]) - half - a) * coefficient;

        // This stage moves once for every four samples, hence the factor 4.
        b += (a - b) * coefficient * 4.0f;
        largest = std::max (b, largest);
    }

    // A NaN sample would otherwise stay in the stages for good, since each new value builds on the
    // last. They restart from 0 instead.
    const auto isSound = std::isfinite (a) && std::isfinite (b);
    channel.stage1 = isSound ? a : 0.0f;
    // The tiny offset keeps the stage from decaying into denormal numbers, which can be slow to
    // compute with.
    channel.stage2 = isSound ? b + 1.0e-10f : 0.0f;
    return isSound ? decibels (largest) : floorDb;
}

MeterBallistics::State MeterBallistics::follow (const State& previous, float measured, int numSamples, const Settings& settings) noexcept
{
    const auto n = static_cast<float> (numSamples);
    auto [level, held] = previous.levels;
    auto samplesHeld = previous.samplesHeld;

    const auto fall = n * settings.fallPerSample;
    const auto fallen = std::max (floorDb, level - fall);
    // Where the measured value replaces the level, the fall rate acts on the held peak alone.
    // Otherwise the level sinks by the fall until a measured value exceeds it.
    const auto replaces = settings.mode == MeterMode::lastSample || (settings.mode == MeterMode::averaging && ! settings.linear);
    auto next = replaces ? measured : std::max (fallen, measured);

    if (settings.attackSamples > 0.0f && next > level)
    {
        // The longer the block is compared with the attack time, the more of the rise it covers: a
        // block as long as the attack time takes 2.197 / 3.197, or about 69 %. Falling levels skip
        // this.
        const auto share = riseConstant / (settings.attackSamples / n + riseConstant);
        next = (1.0f - share) * level + share * next;
    }

    // Without holding, the held peak keeps its previous value.
    if (settings.holds)
    {
        const auto holdIsOver = static_cast<float> (samplesHeld) > settings.holdSamples;

        if (holdIsOver)
            held = std::max (floorDb, held - fall);

        // A level that merely equals the held peak restarts the hold too. Once the hold is over,
        // the count stops growing and the peak sinks with each call until the level meets it.
        if (next >= held)
        {
            held = next;
            samplesHeld = 0;
        }
        else if (! holdIsOver)
        {
            samplesHeld += numSamples;
        }
    }

    return { { next, held }, samplesHeld };
}

void MeterBallistics::update (MeterChannel& channel, float measured, int numSamples, const Settings& settings) noexcept
{
    const auto state = follow ({ channel.levels.load (relaxed), channel.samplesHeld.load (relaxed) }, measured, numSamples, settings);
    // A plain store is enough here: an advance that was computing from the old levels finds them
    // changed and gives up.
    channel.levels.store (state.levels, relaxed);
    channel.samplesHeld.store (state.samplesHeld, relaxed);
}

MeterBallistics::Levels MeterBallistics::levelsOf (int channel) const noexcept
{
    return juce::isPositiveAndBelow (channel, getNumChannels()) ? channels[static_cast<size_t> (channel)].levels.load (relaxed)
                                                                : Levels();
}

}
