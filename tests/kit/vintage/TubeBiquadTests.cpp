#include "kit/vintage/FaderPosition.h"
#include "kit/vintage/TubeBiquad.h"
#include "tests/support/Signals.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (TubeBiquad, bellHasItsGainAtItsCentre)
{
    TubeBiquad section;
    designBilinearSection (section, 1000.0f / 48000.0f, 0.5f, 4.0f, 1.0f);
    EXPECT_NEAR (harmonicDbfs ([&section] (float x) { return section.processSample (x, 0); }, 1, 1000.0, -20.0), -20.0 + 12.04, 0.01);
}

TEST (TubeBiquad, toneSectionIsTwoOnePoleFilters)
{
    TubeBiquad section;
    designToneSection (section, 2.0f * 1000.0f / 48000.0f, 1.0f);
    const auto gainDb = [&section] (double frequency) { return harmonicDbfs ([&section] (float x) { return section.processSample (x, 0); }, 1, frequency); };

    EXPECT_NEAR (gainDb (10.0), 0.0, 0.01);
    EXPECT_NEAR (gainDb (1000.0), -6.0, 0.6); // 3 dB each, but for the bend near half the rate
}

TEST (FaderPosition, meetsItsCorners)
{
    const struct
    {
        float position, decibels;
    } rows[] = { { 101.0f, 10.0f }, { 100.0f, 10.0f }, { 52.0f, -10.0f }, { 16.0f, -40.0f }, { 4.0f, -60.0f }, { 2.0f, -130.0f }, { 0.0f, -200.0f } };

    for (const auto& row : rows)
        EXPECT_NEAR (faderPositionToDecibels (row.position), row.decibels, 0.001f);
}

}
