#include "kit/vintage/FaderPosition.h"
#include "kit/vintage/RbjBiquad.h"
#include "kit/vintage/TubeBiquad.h"
#include "tests/support/Signals.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (RbjBiquad, keepsItsMemoryUntilTheKindOrTheRateChanges)
{
    const auto echo = [] (auto&& change) {
        RbjBiquad filter (RbjBiquad::lowPass, 48000.0, 1000.0f, 12.0f, 0.7f);
        filter.processSample (1.0f);
        change (filter);
        return filter.processSample (0.0f);
    };

    EXPECT_NE (echo ([] (RbjBiquad& f) { f.design (true, 500.0f, 12.0f, 0.7f, RbjBiquad::lowPass); }),
               0.0f);
    EXPECT_NE (echo ([] (RbjBiquad& f) { f.setSampleRate (48000.0); }),
               0.0f);
    EXPECT_EQ (echo ([] (RbjBiquad& f) { f.setSampleRate (96000.0); }),
               0.0f);
    EXPECT_EQ (echo ([] (RbjBiquad& f) { f.design (true, 1000.0f, 12.0f, 0.7f, RbjBiquad::highPass); }),
               0.0f);
}

TEST (RbjBiquad, aSlopeOfExactly6IsOfTheFirstOrder)
{
    for (const auto kind : { RbjBiquad::highPass, RbjBiquad::lowPass })
    {
        EXPECT_EQ (RbjBiquad (kind, 48000.0, 1000.0f, 6.0f, 0.7f).getCoefficients().a2, 0.0f);
        EXPECT_NE (RbjBiquad (kind, 48000.0, 1000.0f, 5.99f, 0.7f).getCoefficients().a2, 0.0f);
    }
}

TEST (TubeBiquad, bellHasItsGainAtItsCentre)
{
    TubeBiquad section;
    designBilinearSection (section, 1000.0f / 48000.0f, 0.5f, 4.0f, 1.0f);
    EXPECT_NEAR (harmonicDbfs ([&section] (float x) { return section.processSample (x, 0); },
                               1, 1000.0, -20.0),
                 -20.0 + 12.04, 0.01);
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
