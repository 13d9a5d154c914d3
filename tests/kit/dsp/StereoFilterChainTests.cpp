/*
 * Checks that StereoFilterChain filters as a row of single Biquads would, and that it leaves the
 * signal alone where its sections have no effect. Further tests change a section while audio is
 * running and look for clicks and thumps, or feed a sample that is not a number. Sections are set
 * between calls of process(), which works in place and carries its memory from block to block.
 */
#include "kit/dsp/filters/StereoFilterChain.h"

#include "kit/dsp/filters/Biquad.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace Vantor::Test
{

namespace
{

constexpr int length = 512;
using Samples = std::array<float, length>;

// The same seed gives the same samples, so a test can call this again instead of keeping a copy.
// The unsigned product wraps round by design. The upper 24 bits, less 2^23 and divided by 2^24,
// lie from -0.5 to just below 0.5.
Samples noise (unsigned seed)
{
    Samples samples;

    for (auto& sample : samples)
    {
        seed = seed * 1664525u + 1013904223u;
        sample = static_cast<float> (static_cast<int> (seed >> 8) - (1 << 23)) / static_cast<float> (1 << 24);
    }

    return samples;
}

float largestDifference (const Samples& a, const Samples& b)
{
    auto largest = 0.0f;

    for (std::size_t i = 0; i < a.size(); ++i)
        largest = std::max (largest, std::abs (a[i] - b[i]));

    return largest;
}

}

TEST (StereoFilterChain, filtersAsOneSectionAfterTheOther)
{
    StereoFilterChain chain;
    chain.setSection (0, { FilterShape::highPass, 48000.0, 100.0f, 12.0f, 0.7f });
    chain.setSection (3, { FilterShape::peak, 48000.0, 2000.0f, 9.0f, 1.0f });

    Biquad first (BiquadType::highPass, 48000.0, 100.0f, 12.0f, 0.7f, true);
    Biquad second (BiquadType::peak, 48000.0, 2000.0f, 9.0f, 1.0f, true);

    for (unsigned block = 0; block < 3; ++block)
    {
        // The two channels get different noise, so a mix-up between them would show. The expected
        // samples start as a copy of the right input, before the chain overwrites it.
        auto left = noise (block), right = noise (block + 100), expected = right;
        chain.process (left.data(), right.data(), length);
        first.process (expected.data(), expected.data(), length);
        second.process (expected.data(), expected.data(), length);

        EXPECT_LT (largestDifference (right, expected), 1e-4f) << "more than rounding";
    }
}

TEST (StereoFilterChain, passesTheSignalBitForBitWhereNothingIsToDo)
{
    StereoFilterChain chain;
    chain.setSection (0, { FilterShape::highPass, 48000.0, 100.0f, 12.0f, 0.7f });
    // The section is bypassed before any audio has run through it, so it has no tail to fade. The
    // shelf below has a gain of 0 dB. The output can therefore be compared exactly.
    chain.bypassSection (0);
    chain.setSection (1, { FilterShape::lowShelf, 48000.0, 100.0f, 0.0f, 0.7f });

    auto samples = noise (1);
    chain.process (samples.data(), samples.data(), length);
    EXPECT_EQ (samples, noise (1));
}

TEST (StereoFilterChain, aGainThatStartsToMoveDoesNotClick)
{
    StereoFilterChain chain;
    chain.setSection (0, { FilterShape::lowShelf, 48000.0, 300.0f, 0.0f, 0.7f });

    Samples samples;
    samples.fill (0.5f);
    chain.process (samples.data(), samples.data(), length);

    // 0.01 dB raise 0.5 to about 0.5006, which is within the tolerance. A shelf that started with
    // empty memory on this constant signal could miss it by far more.
    chain.setSection (0, { FilterShape::lowShelf, 48000.0, 300.0f, 0.01f, 0.7f });
    chain.process (samples.data(), samples.data(), length);
    EXPECT_NEAR (samples[0], 0.5f, 0.001f);
}

// A high-pass far below a tone leaves it as it is, so switching it must add nothing: least of all in front of a shelf that lifts
// the lows.
TEST (StereoFilterChain, switchingASectionDoesNotThump)
{
    const FilterSettings highPass { FilterShape::highPass, 48000.0, 20.0f, 12.0f, 0.7f };
    const FilterSettings higherHighPass { FilterShape::highPass, 48000.0, 150.0f, 12.0f, 0.7f };
    const FilterSettings flatHighPass { FilterShape::highPass, 48000.0, 20.0f, 12.0f, 0.1f };
    const FilterSettings bell { FilterShape::peak, 48000.0, 100.0f, 6.0f, 0.7f };
    const FilterSettings notch { FilterShape::notch, 48000.0, 100.0f, 6.0f, 4.0f };

    StereoFilterChain chain;
    chain.setSection (1, { FilterShape::lowShelf, 48000.0, 75.0f, 12.0f, 0.7f });
    auto phase = 0.0;

    // Switches section 0 and returns the highest sample of the next 40 blocks, so the moment of
    // the switch is included. The phase runs on from call to call, since a jump in the tone would
    // itself look like a thump. A step of 0.4 per sample is about 3056 Hz.
    const auto peakAfter = [&] (const FilterSettings& settings) {
        chain.setSection (0, settings);
        auto peak = 0.0f;

        for (int block = 0; block < 40; ++block)
        {
            Samples samples;

            for (auto& sample : samples)
                sample = static_cast<float> (std::sin (phase += 0.4));

            chain.process (samples.data(), samples.data(), length);
            peak = std::max (peak, *std::max_element (samples.begin(), samples.end()));
        }

        return peak;
    };

    // The first run lets the chain settle from silence, and its peak is not judged.
    peakAfter ({});

    // The order matters, as each entry is a change from the one before: on, off, another corner,
    // another Q, another shape. The tone has an amplitude of 1, so 5 percent are left for the
    // change.
    for (const auto& settings : { highPass, FilterSettings(), higherHighPass, highPass, flatHighPass, highPass, bell, notch, FilterSettings() })
        EXPECT_LT (peakAfter (settings), 1.05f) << static_cast<int> (settings.shape);
}

TEST (StereoFilterChain, recoversFromASampleThatIsNotFinite)
{
    StereoFilterChain chain;
    chain.setSection (0, { FilterShape::lowPass, 48000.0, 300.0f, 12.0f, 0.7f });

    auto left = noise (1), right = noise (2);
    right[10] = std::numeric_limits<float>::quiet_NaN();
    chain.process (left.data(), right.data(), length);
    // One bad sample silences the whole block of its channel, even the samples before it.
    EXPECT_EQ (right, Samples {});

    right = noise (2);
    chain.process (left.data(), right.data(), length);
    EXPECT_NE (right, Samples {});
    EXPECT_TRUE (std::isfinite (right[length - 1]));
}

}
