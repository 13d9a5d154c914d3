#pragma once

#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>
#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Test
{

/** Sets a parameter as a DAW does, in plain units. */
inline void set (juce::RangedAudioParameter& parameter, float value)
{
    parameter.setValueNotifyingHost (parameter.convertTo0to1 (value));
}

/** A new instance of an effect plug-in for each test, with a home of its own. Include the header of its sound too. */
template <typename Processor>
class EffectTest : public testing::Test
{
protected:
    TemporaryHome home;
    Processor processor { { .name = "Effect" }, [] (Processor& owner) { return makeSound (owner); } };
    decltype (Processor::parameters)& p = processor.parameters;
};

}
