/*
 * Checks the designs of Biquad through its complex response, and its memory through the samples
 * that it processes. A filter is built once and then changed with setParameters(), as the tests
 * need to see what survives a change. The samples are processed in place.
 */
#include "kit/dsp/filters/Biquad.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>

namespace Vantor::Test
{

namespace
{

constexpr double sampleRate = 48000.0;

double gainDbAt (const Biquad& filter, double frequency)
{
    return 20.0 * std::log10 (std::abs (filter.getResponse (frequency)));
}

}

TEST (Biquad, designsWhatItsParametersSay)
{
    // A first-order high-pass loses 6 dB an octave, a second-order one 12.
    Biquad filter (BiquadType::highPass, sampleRate, 2000.0f, 6.0f, 0.7f, true);
    // 50 and 100 Hz are an octave apart and far below the corner of 2000 Hz, where the slope is
    // close to its final steepness.
    EXPECT_NEAR (gainDbAt (filter, 100.0) - gainDbAt (filter, 50.0), 6.0, 0.1);

    filter.setParameters (true, 2000.0f, 12.0f, 0.7f, BiquadType::highPass);
    EXPECT_NEAR (gainDbAt (filter, 100.0) - gainDbAt (filter, 50.0), 12.0, 0.1);

    filter.setParameters (true, 1000.0f, 9.0f, 1.0f, BiquadType::peak);
    EXPECT_NEAR (gainDbAt (filter, 1000.0), 9.0, 0.01);

    filter.setParameters (false, 1000.0f, 9.0f, 1.0f, BiquadType::peak);
    EXPECT_EQ (filter.getResponse (1000.0), std::complex<double> (1.0, 0.0));
}

TEST (Biquad, onlyANewTypeClearsItsMemory)
{
    // Two ones fill the filter's memory. After the change, one sample of silence goes in, so
    // whatever comes out can stem from that memory alone.
    const auto tailAfter = [] (BiquadType newType) {
        Biquad filter (BiquadType::lowPass, sampleRate, 500.0f, 12.0f, 0.7f, true);
        std::array<float, 2> samples { 1.0f, 1.0f };
        filter.process (samples.data(), samples.data(), 2);
        filter.setParameters (true, 600.0f, 12.0f, 0.7f, newType);

        float silence = 0.0f;
        filter.process (&silence, &silence, 1);
        return silence;
    };

    EXPECT_NE (tailAfter (BiquadType::lowPass), 0.0f);
    EXPECT_EQ (tailAfter (BiquadType::notch), 0.0f);
}

TEST (Biquad, recoversFromASampleThatIsNotFinite)
{
    Biquad filter (BiquadType::lowPass, sampleRate, 500.0f, 12.0f, 0.7f, true);
    std::array<float, 4> samples { 0.0f, std::numeric_limits<float>::infinity(), 0.0f, 0.0f };

    EXPECT_FALSE (filter.process (samples.data(), samples.data(), 4));

    // The buffer was processed in place and has to be filled again before the second run.
    samples.fill (0.0f);
    EXPECT_TRUE (filter.process (samples.data(), samples.data(), 4));
    EXPECT_EQ (samples[3], 0.0f);
}

}
