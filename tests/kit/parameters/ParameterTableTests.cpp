#include "kit/parameters/ParameterTable.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (ParameterTable, understandsTheTextsThatItShows)
{
    const auto steps = makeParameter ({ "steps", "Steps", ParameterKind::smoothedSteps, {}, 0.0f, "700 Hz|1 kHz|1.5 kHz" });
    const auto isOff = makeParameter ({ "switch", "Switch", ParameterKind::toggle, {}, 0.0f, "Works|Rests" });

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
        { *isOff, "Rests", 1.0f, "Rests" },
        { *isOff, "Works", 0.0f, "Works" },
        { *isOff, "1", 1.0f, "Rests" },
    };

    for (const auto& row : rows)
    {
        const auto position = row.parameter.getValueForText (row.typed);
        EXPECT_EQ (row.parameter.convertFrom0to1 (position), row.value) << row.typed;
        EXPECT_EQ (row.parameter.getText (position, 0), row.shown) << row.typed;
    }
}

}
