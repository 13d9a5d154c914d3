/*
 * Runs the optical cell on a tone followed by silence and times how fast its reduction fades.
 * computeTarget() first fills a buffer with the reduction that the signal asks for, and follow()
 * then replaces it in place with what the cell really does. A last test checks that followBoth()
 * gives two cells the same results as two separate calls of follow().
 */
#include "effects/optical-compressor/core/OpticalCell.h"

#include <gtest/gtest.h>

#include <array>
#include <cmath>
#include <vector>

namespace Vantor::Test
{

namespace
{

constexpr auto sampleRate = 48000.0;

/** How long after a tone the cell still holds a share of the reduction that the tone had caused. */
double secondsUntil (float share, double toneSeconds)
{
    OpticalCell cell;
    cell.prepare (sampleRate);

    const auto toneLength = static_cast<std::size_t> (toneSeconds * sampleRate);
    // The vectors start out as zeros, so the five seconds after the tone are silence.
    std::vector<float> tone (toneLength + static_cast<std::size_t> (5.0 * sampleRate)), reduction (tone.size());

    for (std::size_t i = 0; i < toneLength; ++i)
        tone[i] = 0.3162f * static_cast<float> (std::sin (2.0 * 3.14159265358979 * 1000.0 * static_cast<double> (i) / sampleRate));

    cell.computeTarget (tone.data(), tone.data(), nullptr, reduction.data(), static_cast<int> (tone.size()), 5.0f, false);
    cell.follow (reduction.data(), static_cast<int> (tone.size()));

    auto end = toneLength;

    // Reductions are negative dB values, so "less than" means deeper. After -10 dB and with a
    // share of 0.5 the loop runs while the value is below -5 dB. It has no limit of its own: the
    // tone must not be empty, and the cell has to recover within the five seconds of silence.
    while (reduction[end] < share * reduction[toneLength - 1])
        ++end;

    return static_cast<double> (end - toneLength) / sampleRate;
}

}

TEST (OpticalCell, recoversQuicklyAtFirstAndSlowlyAfterALongTone)
{
    // The first half of the recovery takes the same time after any of these tones. Only the rest
    // depends on how long the tone was.
    for (const auto toneSeconds : { 0.05, 1.0, 10.0 })
        EXPECT_NEAR (secondsUntil (0.5f, toneSeconds), 0.07, 0.01) << toneSeconds;

    EXPECT_NEAR (secondsUntil (0.1f, 0.05), 0.36, 0.02);
    EXPECT_NEAR (secondsUntil (0.1f, 10.0), 1.10, 0.05);
}

TEST (OpticalCell, twoCellsSideBySideDoWhatEachDoesAlone)
{
    std::array<OpticalCell, 2> alone, together;
    std::array<std::vector<float>, 2> expected;

    for (std::size_t cell = 0; cell < 2; ++cell)
    {
        alone[cell].prepare (sampleRate);
        together[cell].prepare (sampleRate);

        for (int i = 0; i < 5000; ++i)
            expected[cell].push_back (i % 3000 < 2000 ? -20.0f / static_cast<float> (cell + 1) : 0.0f);
    }

    // Copied before anything runs, because follow() below overwrites expected in place.
    auto result = expected;
    float* const both[] = { result[0].data(), result[1].data() };
    OpticalCell::followBoth (together, both, 5000);

    for (std::size_t cell = 0; cell < 2; ++cell)
    {
        alone[cell].follow (expected[cell].data(), 5000);

        for (std::size_t i = 0; i < 5000; ++i)
            ASSERT_FLOAT_EQ (result[cell][i], expected[cell][i]) << cell << ", " << i;
    }
}

}
