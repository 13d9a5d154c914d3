/*
 * Runs second-order sections in series on a stereo pair. setSection() designs the coefficients and
 * marks a section as switched when the new filter should not inherit the old one's memories;
 * process() then crossfades such sections over one block, and otherwise runs all used ones in a
 * single loop. signals[i] holds the last two samples before section i and signals[i + 1] those
 * after it, so neighbours share a history.
 */
#include "kit/dsp/StereoFilterChain.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Vantor
{

namespace
{

bool isSame (const FilterSettings& a, const FilterSettings& b) noexcept
{
    return a.shape == b.shape && a.sampleRate == b.sampleRate && a.frequencyHz == b.frequencyHz && a.gainDb == b.gainDb
           && a.q == b.q && a.qIsBandwidth == b.qIsBandwidth;
}

bool changesNothing (const FilterSettings& settings) noexcept
{
    switch (settings.shape)
    {
        case FilterShape::lowShelf:
        case FilterShape::peak:
        case FilterShape::highShelf:
            return settings.gainDb == 0.0f;

        case FilterShape::passThrough:
            return true;

        default:
            return false;
    }
}

// Compares the ratio in both directions: seen from 1000 Hz, 800 and 1250 Hz are still near, 1260
// Hz is far.
bool isFarFrom (float a, float b) noexcept
{
    constexpr auto furthestStep = 1.25f;
    return a > furthestStep * b || b > furthestStep * a;
}

/** Whether the one filter has no use for the other's memories: a low corner would thump with them. */
bool isAnotherFilter (const FilterSettings& a, const FilterSettings& b) noexcept
{
    return a.shape != b.shape || isFarFrom (a.frequencyHz, b.frequencyHz) || isFarFrom (a.q, b.q);
}

}

// The order is b0, b1, b2, a1, a2, so the input comes out unchanged.
const StereoFilterChain::Section StereoFilterChain::passThrough { { 1.0, 1.0 }, {}, {}, {}, {} };

void StereoFilterChain::setSection (std::size_t index, const FilterSettings& newSettings) noexcept
{
    if (isSame (newSettings, settings[index]))
        return;

    const auto wasUsed = isUsed[index];
    isUsed[index] = ! changesNothing (newSettings);

    // A second switch before the next block must not replace the former section, from which the
    // fade starts. A section that was unused has stale coefficients, so its fade starts from
    // passThrough instead.
    if ((wasUsed || isUsed[index]) && ! isSwitched[index] && isAnotherFilter (newSettings, settings[index]))
    {
        isSwitched[index] = true;
        formerSections[index] = wasUsed ? sections[index] : passThrough;
    }

    settings[index] = newSettings;

    if (! isUsed[index])
        return;

    const auto c = designFilterPrecisely (newSettings);
    const auto both = [] (double x) { return Frame { x, x }; };
    sections[index] = { both (c.b0), both (c.b1), both (c.b2), both (c.a1), both (c.a2) };
}

inline StereoFilterChain::Frame StereoFilterChain::filter (const Section& s, const History& input, const History& output, Frame x) noexcept
{
    // The last output comes last, so that the recursion waits for one addition only.
    return s.b1 * input.last + s.b2 * input.beforeLast + s.a2 * output.beforeLast + s.b0 * x + s.a1 * output.last;
}

template <std::size_t numUsed>
void StereoFilterChain::run (const Section* used, History* signals, float* left, float* right, int numSamples) noexcept
{
    // With the number of sections known, all histories stay in registers.
    std::array<History, numUsed + 1> running;
    std::copy_n (signals, numUsed + 1, running.begin());

    for (int n = 0; n < numSamples; ++n)
    {
        auto x = Frame { left[n], right[n] };

        for (std::size_t i = 0; i < numUsed; ++i)
        {
            const auto y = filter (used[i], running[i], running[i + 1], x);
            // This history is the input of section i and also the output of the section before. It
            // may move on only now, after filter() has read it; running[i + 1] moves on in the
            // next pass.
            running[i] = { x, running[i].last };
            x = y;
        }

        // No section follows to move the last output's history on, so it happens here.
        running[numUsed] = { x, running[numUsed].last };
        left[n] = static_cast<float> (x[0]);
        right[n] = static_cast<float> (x[1]);
    }

    std::copy_n (running.begin(), numUsed + 1, signals);
}

template <std::size_t... counts>
void StereoFilterChain::runFor (std::index_sequence<counts...>, std::size_t numUsed, const Section* used, History* signals, float* left, float* right, int numSamples) noexcept
{
    using Run = void (*) (const Section*, History*, float*, float*, int) noexcept;
    // One instance of run() for each count. numUsed is the index itself, so the table needs an
    // entry for 0 sections as well.
    constexpr Run runs[] = { run<counts>... };
    runs[numUsed](used, signals, left, right, numSamples);
}

void StereoFilterChain::runTogether (float* left, float* right, int numSamples) noexcept
{
    // The sections in use stand side by side while the block runs, with the histories between them.
    std::array<Section, maxSections> used;
    std::array<History, maxSections + 1> running;
    std::size_t numUsed = 0;

    running[0] = signals[0];

    for (std::size_t i = 0; i < maxSections; ++i)
    {
        if (isUsed[i])
        {
            used[numUsed] = sections[i];
            running[++numUsed] = signals[i + 1];
        }
    }

    runFor (std::make_index_sequence<maxSections + 1>(), numUsed, used.data(), running.data(), left, right, numSamples);

    signals[0] = running[0];

    // Behind an unused section the signal is the same as before it, so both places get the same
    // history. With only sections 1 and 3 in use, signals[0] and [1] get running[0], [2] and [3]
    // get running[1], and the rest running[2]. A section that is turned on later thus finds the
    // right past.
    for (std::size_t i = 0, position = 0; i < maxSections; ++i)
        signals[i + 1] = running[isUsed[i] ? ++position : position];
}

void StereoFilterChain::runWhileSwitching (float* left, float* right, int numSamples) noexcept
{
    // Each pass overwrites signals[i + 1], which the next section still needs as it was before
    // this block.
    const auto earlier = signals;

    for (std::size_t i = 0; i < maxSections; ++i)
    {
        const auto& section = isUsed[i] ? sections[i] : passThrough;
        std::array<History, 2> memory { earlier[i], earlier[i + 1] };

        if (isSwitched[i])
        {
            // The new filter starts from rest: with the memories of another one, a low corner thumps.
            auto formerMemory = std::exchange (memory, {});
            // In a block of 4 samples the new filter's share is 1/3, 2/3, 1, 1. The lower bound of
            // 1 avoids a division by zero for a single sample, which is then all the new filter's.
            const auto step = 1.0 / std::max (1, numSamples - 1);

            for (int n = 0; n < numSamples; ++n)
            {
                const auto x = Frame { left[n], right[n] };
                const auto former = filter (formerSections[i], formerMemory[0], formerMemory[1], x);
                const auto current = filter (section, memory[0], memory[1], x);

                formerMemory = { History { x, formerMemory[0].last }, History { former, formerMemory[1].last } };
                memory = { History { x, memory[0].last }, History { current, memory[1].last } };

                // The last two samples are the new filter's alone, since the next section remembers them too.
                const auto y = former + std::min (1.0, (n + 1) * step) * (current - former);
                left[n] = static_cast<float> (y[0]);
                right[n] = static_cast<float> (y[1]);
            }
        }
        else
        {
            run<1> (&section, memory.data(), left, right, numSamples);
        }

        signals[i] = memory[0];
        signals[i + 1] = memory[1];
    }
}

bool StereoFilterChain::process (float* left, float* right, int numSamples) noexcept
{
    // After a reset there is no earlier sound to fade from, so the new filters start directly from
    // cleared histories.
    if (hasRun && isSwitched.any())
        runWhileSwitching (left, right, numSamples);
    else
        runTogether (left, right, numSamples);

    hasRun = true;
    isSwitched.reset();

    const auto isFinite = std::all_of (signals.begin(), signals.end(), [] (const History& history) {
        // One NaN or infinity among the four numbers is enough to make the sum non-finite.
        const auto sum = history.last + history.beforeLast;
        return std::isfinite (sum[0] + sum[1]);
    });

    if (isFinite)
        return true;

    reset();
    std::fill_n (left, numSamples, 0.0f);
    std::fill_n (right, numSamples, 0.0f);
    return false;
}

void StereoFilterChain::reset() noexcept
{
    // The settings and coefficients stay, so the sections need not be set again.
    signals = {};
    hasRun = false;
}

}
