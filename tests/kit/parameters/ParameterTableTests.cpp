/*
 * Checks that parameters made from a table row accept the texts they show, and other ways of
 * typing the same value. Each row goes from text to a position between 0 and 1, and from there
 * back to a value and a text.
 */
#include "kit/parameters/ParameterTable.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (ParameterTable, understandsTheTextsThatItShows)
{
    const auto steps = makeParameter ({ "steps", "Steps", ParameterKind::smoothedSteps, {}, 0.0f, "700 Hz|1 kHz|1.5 kHz" });
    const auto choice = makeParameter ({ "choice", "Choice", ParameterKind::choice, {}, 0.0f, "Punch|Easy" });
    const auto frequency = makeParameter ({ "frequency", "Frequency", ParameterKind::smoothed, { 20.0f, 20000.0f, 1.0f }, 20.0f, "Hz" });
    const auto isOff = makeParameter ({ "switch", "Switch", ParameterKind::toggle, {}, 0.0f, "Works|Rests" });

    // Names match whatever their case and outer spaces. For steps, a bare number is an index, held
    // to the last one: 300 gives 2. A number with a unit is compared as a frequency, so 1500 Hz
    // finds 1.5 kHz.
    const struct
    {
        const juce::RangedAudioParameter& parameter;
        const char* typed;
        float value;
        const char* shown;
    } rows[] = {
        { *steps, "1.5 kHz", 2.0f, "1.5 kHz" },
        { *steps, " 1 khz", 1.0f, "1 kHz" },
        { *steps, "0", 0.0f, "700 Hz" },
        { *steps, "2", 2.0f, "1.5 kHz" },
        { *steps, "300", 2.0f, "1.5 kHz" },
        { *steps, "1500 Hz", 2.0f, "1.5 kHz" },
        { *steps, "0.7 kHz", 0.0f, "700 Hz" },
        { *choice, " easy ", 1.0f, "Easy" },
        { *frequency, "1.2 kHz", 1200.0f, "1200" },
        { *frequency, "300 Hz", 300.0f, "300" },
        { *isOff, "Rests", 1.0f, "Rests" },
        { *isOff, "Works", 0.0f, "Works" },
        { *isOff, "1", 1.0f, "Rests" },
    };

    for (const auto& row : rows)
    {
        // The position is normalised, so it has to be converted before it is compared with the
        // row's value.
        const auto position = row.parameter.getValueForText (row.typed);
        EXPECT_EQ (row.parameter.convertFrom0to1 (position), row.value) << row.typed;
        EXPECT_EQ (row.parameter.getText (position, 0), row.shown) << row.typed;
    }
}

}
