/*
 * Checks a stage that clips, or limits the slope of, a signal at a multiple of its sample rate.
 * The tests feed single samples and look at the factor, the gain, the delay, the removal of a
 * constant part and the steepest rise. The slew limit counts per inner step, so the factor decides
 * how fast the output may move.
 */
#include "kit/tube/PolyphaseOversampler.h"
#include "tests/support/Signals.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace Vantor::Test
{

TEST (PolyphaseOversampler, choosesItsFactorByTheSampleRate)
{
    const struct
    {
        float sampleRate;
        // 80000 Hz is the last rate with a factor of 16, and one hertz more halves it.
        int factor;
    } rows[] = { { 44100.0f, 16 }, { 80000.0f, 16 }, { 80001.0f, 8 }, { 96000.0f, 8 }, { 176400.0f, 4 }, { 384000.0f, 4 } };

    for (const auto& row : rows)
    {
        PolyphaseOversampler oversampler;
        oversampler.setSampleRate (row.sampleRate);
        EXPECT_EQ (oversampler.getFactor(), row.factor) << row.sampleRate;
    }
}

TEST (PolyphaseOversampler, passesASmallToneAtTheGainOfItsDecimator)
{
    const struct
    {
        float sampleRate;
        double gainDb;
    } rows[] = { { 48000.0f, -0.14 }, { 96000.0f, -0.30 }, { 192000.0f, 1.18 } }; // 0.984, 0.966, 1.145

    for (const auto& row : rows)
    {
        PolyphaseOversampler oversampler;
        oversampler.setSampleRate (row.sampleRate);

        // The tone is at -20 dB, to stay clear of the clipping, so what is measured is the gain of
        // the filters.
        const auto process = [&oversampler] (float x) { return oversampler.processClipped (0, x); };
        EXPECT_NEAR (harmonicDbfs (process, 1, 100.0, -20.0, row.sampleRate), -20.0 + row.gainDb, 0.02) << row.sampleRate;
    }
}

TEST (PolyphaseOversampler, delaysAsStated)
{
    PolyphaseOversampler oversampler;
    int position = 0;
    auto peak = 0.0f;

    for (int i = 0; i < 40; ++i)
    {
        // A single 1 followed by zeros. The place of the highest output is the delay in whole
        // samples.
        const auto y = oversampler.processClipped (0, i == 0 ? 1.0f : 0.0f);

        if (y > peak)
        {
            peak = y;
            position = i;
        }
    }

    // No sample rate is set here, so this relies on a new object starting with a factor of 16.
    // 32.5 inner steps are about 2 samples, and 8 more make 10.
    EXPECT_EQ (position, 10); // 8 + 32.5 / 16
}

TEST (PolyphaseOversampler, takesTheConstantPartOut)
{
    PolyphaseOversampler oversampler;
    // The bias makes the curve uneven, which by itself adds a constant to the output.
    oversampler.setBias (-0.35f);

    auto clipped = 1.0f, limited = 1.0f;

    for (int i = 0; i < 100000; ++i)
    {
        // The two kinds of processing use different channel numbers, so that neither disturbs what
        // the other remembers.
        clipped = oversampler.processClipped (0, 0.3f);
        limited = oversampler.processSlewLimited (1, 0.3f);
    }

    EXPECT_NEAR (clipped, 0.0f, 0.001f);
    EXPECT_NEAR (limited, 0.0f, 0.001f);
}

TEST (PolyphaseOversampler, limitsTheRiseOfAStep)
{
    PolyphaseOversampler oversampler;
    oversampler.setSlew (0.001f);

    auto previous = 0.0f, steepest = 0.0f;

    for (int i = 0; i < 60; ++i)
    {
        const auto y = oversampler.processSlewLimited (0, 1.0f);
        // The steepest rise is taken between neighbouring output samples, each of which spans a
        // whole set of inner steps.
        steepest = std::max (steepest, y - previous);
        previous = y;
    }

    EXPECT_NEAR (steepest, 0.016f, 0.001f); // sixteen steps of 0.001
}

}
