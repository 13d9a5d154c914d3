/*
 * Checks a float parameter that glides to each new value, one step per call of getNextValue. Until
 * prepare has set a ramp length, a new value applies at once.
 */
#include "kit/parameters/AudioParameterSmoothedFloat.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

namespace
{

struct SmoothedParameter : testing::Test
{
    NonAutomatedAudioParameterSmoothedFloat parameter { { "id", 1 }, "Name", { 0.0f, 10.0f }, 0.0f };
    juce::AudioParameterFloat& value = parameter;
};

}

TEST_F (SmoothedParameter, rampsOnceItIsPrepared)
{
    value = 1.0f;
    EXPECT_EQ (parameter.getNextValue(), 1.0f);

    // 48000 times 0.0001 is 4.8, cut to 4 whole samples, so going from 1 to 5 takes steps of 1.
    parameter.prepare (48000.0, 0.0001); // 4 samples
    value = 5.0f;
    EXPECT_TRUE (parameter.isSmoothing());
    EXPECT_EQ (parameter.getTargetValue(), 5.0f);

    for (const auto expected : { 2.0f, 3.0f, 4.0f, 5.0f, 5.0f })
        EXPECT_FLOAT_EQ (parameter.getNextValue(), expected);

    EXPECT_FALSE (parameter.isSmoothing());
}

TEST_F (SmoothedParameter, aNewTargetStartsAWholeRampFromTheCurrentValue)
{
    parameter.prepare (48000.0, 0.0001);
    value = 4.0f;
    parameter.getNextValue();
    parameter.getNextValue();
    // Two steps have led to 2. The remaining 8 are spread over four new samples, 2 each.
    value = 10.0f;

    for (const auto expected : { 4.0f, 6.0f, 8.0f, 10.0f })
        EXPECT_FLOAT_EQ (parameter.getNextValue(), expected);
}

TEST_F (SmoothedParameter, keepsItsTargetWhenGivenNoNumber)
{
    value = 3.0f;
    // setValue is private in juce::AudioParameterFloat but public in its base class, hence the
    // cast.
    static_cast<juce::AudioProcessorParameter&> (value).setValue (std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ (parameter.getNextValue(), 3.0f);
    EXPECT_FALSE (parameter.isAutomatable());
}

}
