#include "kit/dsp/StereoFilterChain.h"

#include <algorithm>
#include <cmath>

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

}

void StereoFilterChain::setSection (std::size_t index, const FilterSettings& newSettings) noexcept
{
    isUsed[index] = ! changesNothing (newSettings);

    if (! isUsed[index] || isSame (newSettings, settings[index]))
        return;

    settings[index] = newSettings;
    const auto c = designFilterPrecisely (newSettings);
    const auto both = [] (double x) { return Frame { x, x }; };
    sections[index] = { both (c.b0), both (c.b1), both (c.b2), both (c.a1), both (c.a2) };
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
            const auto& s = used[i];
            auto& in = running[i];
            const auto& out = running[i + 1];

            // The last output comes last, so that the recursion waits for one addition only.
            const auto y = s.b1 * in.last + s.b2 * in.beforeLast + s.a2 * out.beforeLast + s.b0 * x + s.a1 * out.last;

            in = { x, in.last };
            x = y;
        }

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
    constexpr Run runs[] = { run<counts>... };
    runs[numUsed](used, signals, left, right, numSamples);
}

bool StereoFilterChain::process (float* left, float* right, int numSamples) noexcept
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

    for (std::size_t i = 0, position = 0; i < maxSections; ++i)
        signals[i + 1] = running[isUsed[i] ? ++position : position];

    const auto isFinite = std::all_of (signals.begin(), signals.end(), [] (const History& history) {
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

}
