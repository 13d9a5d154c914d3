#include "effects/tube-program-eq/Rtv2cParameters.h"

#include "kit/parameters/ParameterTable.h"
#include "kit/tube/Rtv2cEqChannel.h"

namespace Vantor
{

const Rtv2cParameters::Controls& Rtv2cParameters::getControls()
{
    using Channel = Rtv2cEqChannel;
    using Kind = TubeEqControl::Kind;

    static const Controls controls {
        { "LowBoost", "Low Boost", Kind::level, Channel::lowBoost },
        { "LowAtten", "Low Atten", Kind::level, Channel::lowAtten },
        { "LowFrequency", "Low Frequency", Kind::frequency, Channel::lowFrequency, "20 Hz|30 Hz|60 Hz|100 Hz", { 20, 30, 60, 100 }, { 25, 35, 65 } },
        { "HighBoost", "High Boost", Kind::level, Channel::highBoost },
        { "HighBoostFrequency", "High Boost Frequency", Kind::frequency, Channel::highBoostFrequency, "3 kHz|4 kHz|5 kHz|8 kHz|10 kHz|12 kHz|16 kHz", { 3000, 4000, 5000, 8000, 10000, 12000, 16000 }, { 3500, 4500, 5500, 8500, 10500, 12500 } },
        { "HighAtten", "High Atten", Kind::level, Channel::highAtten },
        { "HighAttenFrequency", "High Atten Frequency", Kind::frequency, Channel::highAttenFrequency, "5 kHz|10 kHz|20 kHz", { 5000, 10000, 20000 }, { 5500, 10500 } },
        { "HighBandwidth", "High Bandwidth", Kind::knob, Channel::highBandwidth },
    };

    return controls;
}

Rtv2cParameters::Rtv2cParameters (const juce::AudioProcessorValueTreeState& s)
    : TubeEqParameters (s),
      lowAtten (ParameterReference (s, "LowAtten")),
      highAtten (ParameterReference (s, "HighAtten")),
      highAttenFrequency (ParameterReference (s, "HighAttenFrequency")),
      highBandwidth (ParameterReference (s, "HighBandwidth"))
{
}

}
