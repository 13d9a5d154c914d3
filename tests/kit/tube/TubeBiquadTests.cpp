/*
 * Checks the designs of single filter sections by measuring tones sent through them, and the law
 * that turns a fader's position into decibels. A section is ready to use once its coefficients are
 * assigned.
 */
#include "kit/dsp/FaderPosition.h"
#include "kit/tube/TubeBiquad.h"
#include "tests/support/Signals.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (TubeBiquad, bellHasItsGainAtItsCentre)
{
    TubeBiquad section;
    section.coefficients = designBilinearSection (1000.0f / 48000.0f, 0.5f, 4.0f, 1.0f);
    // A gain of 4 is 20 log10 (4) = 12.04 dB, added to the tone's -20.
    EXPECT_NEAR (harmonicDbfs ([&section] (float x) { return section.processSample (x, 0); }, 1, 1000.0, -20.0), -20.0 + 12.04, 0.01);
}

TEST (TubeBiquad, toneSectionIsTwoOnePoleFilters)
{
    TubeBiquad section;
    // The frequency is given as a part of half the sample rate: 1000 of 24000 Hz.
    section.coefficients = designToneSection (2.0f * 1000.0f / 48000.0f, 1.0f);
    const auto gainDb = [&section] (double frequency) { return harmonicDbfs ([&section] (float x) { return section.processSample (x, 0); }, 1, frequency); };

    EXPECT_NEAR (gainDb (10.0), 0.0, 0.01);
    EXPECT_NEAR (gainDb (1000.0), -6.0, 0.6); // 3 dB each, but for the bend near half the rate
}

TEST (TubeBiquad, toneSectionComesToRestAtAnySampleRate)
{
    // 15 kHz is at or above half of each of these rates, so the argument runs from 1.0 up to 3.75.
    // The filter must still die away after one impulse.
    for (const auto sampleRate : { 8000.0f, 11025.0f, 16000.0f, 22050.0f, 28500.0f, 30000.0f })
    {
        TubeBiquad section;
        section.coefficients = designToneSection (2.0f * 15000.0f / sampleRate, 1.0f);

        section.processSample (1.0f, 0);
        auto last = 0.0f;

        for (int i = 0; i < 4000; ++i)
            last = section.processSample (0.0f, 0);

        EXPECT_NEAR (last, 0.0f, 1e-6f) << sampleRate;
    }
}

TEST (FaderPosition, meetsItsCorners)
{
    const struct
    {
        // Between corners the law is straight: 2 lies midway between 4 and 0, and -130 midway
        // between -60 and -200. Positions above 100 stay at 10 dB.
        float position, decibels;
    } rows[] = { { 101.0f, 10.0f }, { 100.0f, 10.0f }, { 52.0f, -10.0f }, { 16.0f, -40.0f }, { 4.0f, -60.0f }, { 2.0f, -130.0f }, { 0.0f, -200.0f } };

    for (const auto& row : rows)
        EXPECT_NEAR (faderPositionToDecibels (row.position), row.decibels, 0.001f);
}

}
