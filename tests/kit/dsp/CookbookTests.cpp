/*
 * Compares the coefficients from designFilter() with gains that follow from the filter formulas.
 * Each row of the table becomes a test of its own, which evaluates the transfer function at one
 * frequency. Two further tests go to the limits, with a very steep shelf and with corners above
 * half the sample rate.
 */
#include "kit/dsp/filters/Cookbook.h"

#include <gtest/gtest.h>

#include <cmath>
#include <complex>
#include <ostream>

namespace Vantor::Test
{

namespace
{

// Evaluates the transfer function on the unit circle, where z stands for a delay of one sample. a1
// and a2 are subtracted in the denominator, so these coefficients are stored with the sign with
// which a recursion adds them.
double gainDbAt (double frequency, const BiquadCoefficients& c, double sampleRate)
{
    const auto z = std::polar (1.0, -2.0 * 3.14159265358979 * frequency / sampleRate);
    const auto numerator = static_cast<double> (c.b0) + static_cast<double> (c.b1) * z + static_cast<double> (c.b2) * z * z;
    const auto denominator = 1.0 - static_cast<double> (c.a1) * z - static_cast<double> (c.a2) * z * z;
    return 20.0 * std::log10 (std::abs (numerator / denominator));
}

struct Case
{
    const char* name;
    FilterSettings settings;
    double frequency;
    double expectedDb;
};

// Lets the test framework print a failing row by its name.
std::ostream& operator<< (std::ostream& stream, const Case& row)
{
    return stream << row.name;
}

constexpr float butterworth = 0.70710678f;

const Case cases[] = {
    { "highPass, half the power at its corner", { FilterShape::highPass, 48000.0, 1000.0f, 12.0f, butterworth }, 1000.0, -3.01 },
    { "lowPass, half the power at its corner", { FilterShape::lowPass, 48000.0, 1000.0f, 12.0f, butterworth }, 1000.0, -3.01 },
    { "firstOrderHighPass, unity at half the rate", { FilterShape::firstOrderHighPass, 48000.0, 1000.0f }, 24000.0, 0.0 },
    { "firstOrderLowPass, unity at 0 Hz", { FilterShape::firstOrderLowPass, 48000.0, 1000.0f }, 0.0, 0.0 },
    { "peak, its gain at the centre", { FilterShape::peak, 48000.0, 1000.0f, 12.0f, 1.0f }, 1000.0, 12.0 },
    { "lowShelf, half its gain at the corner", { FilterShape::lowShelf, 48000.0, 200.0f, 6.0f, 1.0f }, 200.0, 3.0 },
    { "lowShelf, its gain at 0 Hz", { FilterShape::lowShelf, 48000.0, 200.0f, 6.0f, 1.0f }, 0.0, 6.0 },
    { "highShelf, its gain at half the rate", { FilterShape::highShelf, 48000.0, 5000.0f, -6.0f, 1.0f }, 24000.0, -6.0 },
    { "highShelf, untouched at 0 Hz", { FilterShape::highShelf, 48000.0, 5000.0f, -6.0f, 1.0f }, 0.0, 0.0 },
    { "bandPass, unity at the centre", { FilterShape::bandPass, 48000.0, 1000.0f, 0.0f, 2.0f }, 1000.0, 0.0 },
    { "bandPass of an octave, half the power half an octave up", { FilterShape::bandPass, 96000.0, 1000.0f, 0.0f, 1.0f, true }, 1414.2, -3.01 },
    { "passThrough", {}, 1000.0, 0.0 },
};

class Cookbook : public testing::TestWithParam<Case>
{
};

}

TEST_P (Cookbook, hasTheGainOfItsFormula)
{
    const auto& row = GetParam();
    EXPECT_NEAR (gainDbAt (row.frequency, designFilter (row.settings), row.settings.sampleRate), row.expectedDb, 0.02);
}

INSTANTIATE_TEST_SUITE_P (Shapes, Cookbook, testing::ValuesIn (cases));

TEST (CookbookLimits, steepShelvesDoNotRingUp)
{
    const auto cut = designFilter ({ FilterShape::lowShelf, 48000.0, 200.0f, -24.0f, 10.0f });

    for (double frequency = 20.0; frequency < 20000.0; frequency *= 1.05)
        EXPECT_LT (gainDbAt (frequency, cut, 48000.0), 10.5) << frequency;
}

TEST (CookbookLimits, cornersAboveHalfTheRateStayStable)
{
    for (const auto shape : { FilterShape::highPass, FilterShape::lowPass, FilterShape::peak, FilterShape::highShelf })
    {
        // The corner of 20000 Hz lies above half the rate, 16000 Hz.
        const auto c = designFilter ({ shape, 32000.0, 20000.0f, 6.0f, 0.7f });

        // With these signs, both poles lie inside the unit circle exactly if |a2| < 1 and |a1| < 1
        // - a2. A filter that breaks either condition would not decay.
        EXPECT_LT (std::abs (c.a2), 1.0f);
        EXPECT_LT (std::abs (c.a1), 1.0f - c.a2);
    }
}

}
