/*
 * Checks which filter shape a band gets from EqualiserSettings, and the responses that
 * EqualiserCurves derives from such settings. The curves have to be updated with settings and a
 * sample rate before a response is read.
 */
#include "kit/dsp/filters/EqualiserCurves.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Vantor::Test
{

namespace
{

double toDb (std::complex<double> response)
{
    return 20.0 * std::log10 (std::abs (response));
}

}

TEST (Equaliser, soloLeavesOnlyTheSelectedBand)
{
    struct Row
    {
        BiquadType firstType;
        bool hasOtherType;
        FilterShape normally, inSolo;
    };

    using Shape = FilterShape;

    // Solo turns a bell or notch into a band-pass, so that its range can be heard alone, while
    // passes and shelves keep their shape. With hasOtherType set, a high shelf becomes a peak and
    // a peak becomes a notch.
    constexpr Row rows[] = {
        { .firstType = BiquadType::highPass, .hasOtherType = true, .normally = Shape::highPass, .inSolo = Shape::highPass },
        { .firstType = BiquadType::lowShelf, .hasOtherType = false, .normally = Shape::lowShelf, .inSolo = Shape::lowShelf },
        { .firstType = BiquadType::highShelf, .hasOtherType = true, .normally = Shape::peak, .inSolo = Shape::bandPass },
        { .firstType = BiquadType::peak, .hasOtherType = true, .normally = Shape::notch, .inSolo = Shape::bandPass },
    };

    for (const auto& row : rows)
    {
        EqualiserSettings settings;
        settings.bands[0] = { .firstType = row.firstType, .isOn = true, .hasOtherType = row.hasOtherType };
        EXPECT_EQ (settings.getFilterSettings (0, 48000.0).shape, row.normally);

        settings.isSolo = true;
        EXPECT_EQ (settings.getFilterSettings (0, 48000.0).shape, row.inSolo);

        // Up to here band 0 was the selected one. Now it is not, and solo silences its effect with
        // a pass-through.
        settings.selectedBand = 1;
        EXPECT_EQ (settings.getFilterSettings (0, 48000.0).shape, Shape::passThrough);
    }
}

TEST (Equaliser, drawsANarrowBellInTheBassAtHighSampleRates)
{
    EqualiserSettings settings;
    settings.bands[2] = { .firstType = BiquadType::peak, .isOn = true, .frequencyHz = 20.0f, .gainDb = 24.0f, .q = 10.0f };

    EqualiserCurves curves;
    EXPECT_TRUE (curves.update (settings, 192000.0));
    // The same settings at the same rate are no change, which update() reports with false.
    EXPECT_FALSE (curves.update (settings, 192000.0));
    EXPECT_NEAR (toDb (curves.getTotalResponse (20.0)), 24.0, 0.01);

    for (const auto band : { -1, 0, 6 })
        EXPECT_EQ (curves.getBandResponse (band, 20.0), 1.0);
}

}
