#include "effects/tube-midrange-eq/Kln4Parameters.h"

#include "kit/parameters/ParameterTable.h"
#include "kit/tube/Kln4EqChannel.h"

namespace Vantor
{

const Kln4Parameters::Controls& Kln4Parameters::getControls()
{
    using Channel = Kln4EqChannel;
    using Kind = TubeEqControl::Kind;

    static const Controls controls {
        { "LowBoost", "Low Boost", Kind::level, Channel::lowBoost },
        { "LowFrequency", "Low Frequency", Kind::frequency, Channel::lowFrequency, "200 Hz|300 Hz|500 Hz|700 Hz|1000 Hz", { 0, 1, 2, 3, 4 }, { 250, 350, 550, 750 } },
        { "MidCut", "Mid Cut", Kind::level, Channel::midCut },
        { "MidCutFrequency", "Mid Cut Frequency", Kind::frequency, Channel::midFrequency, "200 Hz|300 Hz|500 Hz|700 Hz|1 kHz|1.5 kHz|2 kHz|3 kHz|4 kHz|5 kHz|7 kHz", { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10 }, { 250, 350, 550, 750, 1250, 1550, 2500, 3500, 4500, 5500 } },
        { "HighBoost", "High Boost", Kind::level, Channel::highBoost },
        { "HighBoostFrequency", "High Boost Frequency", Kind::frequency, Channel::highFrequency, "1.5 kHz|2 kHz|3 kHz|4 kHz|5 kHz", { 0, 1, 2, 3, 4 }, { 1750, 2500, 3500, 4500 } },
    };

    return controls;
}

Kln4Parameters::Kln4Parameters (const juce::AudioProcessorValueTreeState& s)
    : TubeEqParameters (s),
      midCut (ParameterReference (s, "MidCut")),
      midCutFrequency (ParameterReference (s, "MidCutFrequency"))
{
}

}
