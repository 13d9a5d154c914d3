/*
 * Checks how a single parameter turns what it is given into normalised, plain and shown values,
 * with no rack around it. Switches and choices settle on one of a few values, while floats hold
 * back small edits from the editor and glide towards a new target. A glide moves only when an
 * update method is called, so the tests count calls instead of waiting.
 */
#include "rack/effects/parameters/VantorParameterBool.h"
#include "rack/effects/parameters/VantorParameterChoice.h"
#include "rack/effects/parameters/VantorParameterFloat.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Vantor::Rack::Test
{

TEST (RackParameters, aSwitchIsOnOnlyAtExactlyOne)
{
    VantorParameterBool parameter (0, { .name = "On" });

    for (const auto value : { 0.0f, 0.7f, 1.0f })
    {
        parameter.setValue (value);
        EXPECT_EQ (parameter.getPlainValue(), value == 1.0f ? 1.0f : 0.0f);
        EXPECT_EQ (parameter.getText (value, 8), value == 1.0f ? "1" : "0");
    }

    EXPECT_EQ (parameter.getValueForText ("7"), 1.0f);
    EXPECT_EQ (parameter.getValueForText ("on"), 0.0f);
}

TEST (RackParameters, choicesShareTheNormalisedValuesEqually)
{
    VantorParameterChoice parameter (0, { .name = "Style", .choices = { "A", "B", "C" } });
    EXPECT_FLOAT_EQ (parameter.getDefaultValue(), 0.5f / 3.0f);

    // Each choice owns a third, and the stored value moves to the middle of it: 0.67 * 3 = 2.01
    // gives index 2 and (2 + 0.5) / 3 = 0.833. For 1.0 the product is 3, so the index is held at
    // the last choice.
    for (const auto& [normalised, index] : { std::pair { 0.33f, 0 }, { 0.5f, 1 }, { 0.67f, 2 }, { 1.0f, 2 } })
    {
        parameter.setValue (normalised);
        EXPECT_EQ (parameter.getIndex(), index);
        EXPECT_FLOAT_EQ (parameter.getValue(), (static_cast<float> (index) + 0.5f) / 3.0f);
        EXPECT_EQ (parameter.getValueForText (parameter.getText (normalised, 0)), parameter.getValue());
    }

    EXPECT_EQ (parameter.getValueForText ("D"), 0.0f);

    // The huge values have to be limited before they become an int, as that conversion is
    // undefined outside an int's range.
    for (const auto& [plain, index] : { std::pair { -3.0e30f, 0 }, { 1.9f, 1 }, { 3.0e30f, 2 } })
    {
        parameter.restorePlainValue (plain);
        EXPECT_EQ (parameter.getIndex(), index);
    }
}

TEST (RackParameters, onlyTheWindowsEditsHaveAThreshold)
{
    VantorParameterFloat parameter (0, { .name = "Contour", .range = { 0.0f, 1.0f }, .defaultValue = 0.33f });

    parameter.setPlainValueFromEditor (0.335f, false);
    EXPECT_EQ (parameter.getPlainValue(), 0.33f);
    parameter.setPlainValueFromEditor (0.34f, false); // 0.00999999 more
    EXPECT_EQ (parameter.getPlainValue(), 0.34f);

    // Both ends and the default can be reached from closer than the threshold, or a drag could
    // stop at 0.004 and never arrive at 0.
    for (const auto& [from, to] : { std::pair { 0.004f, 0.0f }, { 0.996f, 1.0f }, { 0.335f, 0.33f } })
    {
        parameter.restorePlainValue (from);
        parameter.setPlainValueFromEditor (to, false);
        EXPECT_EQ (parameter.getPlainValue(), to);
    }

    parameter.restorePlainValue (0.335f);
    // NaN leaves the value as it was. The restored value is also displayed at once, without a
    // glide.
    parameter.setValue (std::nanf (""));
    EXPECT_EQ (parameter.getPlainValue(), 0.335f);
    EXPECT_EQ (parameter.getDisplayedValue(), 0.335f);
}

TEST (RackParameters, snapshotsGlideAndThenSnap)
{
    VantorParameterFloat parameter (0, { .name = "Hz", .range = { 20.0f, 20000.0f }, .defaultValue = 20.0f });
    parameter.setValue (1.0f);

    // A step covers ln 9 / (20 + ln 9) = 9.9 % of the distance: 1 % is left after 45 steps, 4 % after 31.
    ASSERT_TRUE (parameter.updateProcessedValue (100.0f, 0.01f));
    EXPECT_NEAR (parameter.getProcessedValue(), 20.0f + 0.098986f * 19980.0f, 0.1f);

    // The assertion above has already taken the first step. The displayed value has a glide of its
    // own, which has not moved yet.
    int numProcessedSteps = 1, numDisplayedSteps = 0;

    while (parameter.updateProcessedValue (100.0f, 0.01f))
        ++numProcessedSteps;

    while (parameter.updateDisplayedValue (100.0f))
        ++numDisplayedSteps;

    EXPECT_EQ (numProcessedSteps, 45);
    EXPECT_EQ (numDisplayedSteps, 32);
    EXPECT_EQ (parameter.getProcessedValue(), 20000.0f);
    EXPECT_EQ (parameter.getDisplayedValue(), 20000.0f);

    // Without a snap it stops just short of the value, and then counts as resting.
    parameter.setValue (0.5f);
    // Close to the target a step becomes too small to change a float. The update has to report
    // rest then, and the limit turns an endless glide into a failure.
    int numSteps = 0;

    while (parameter.updateProcessedValue (6000.0f, 0.0f))
        ASSERT_LT (++numSteps, 20000);
}

}
