/*
 * Holds the table of the program equaliser's own controls and binds references to the four
 * parameters that the shared base does not offer. The layout, the legacy list and the sound all
 * take the same table, so ids, order and channel controls are set in one place.
 */
#include "effects/tube-program-eq/Rtv2cParameters.h"

#include "kit/parameters/ParameterTable.h"
#include "kit/tube/Rtv2cEqChannel.h"

namespace Vantor
{

const Rtv2cParameters::Controls& Rtv2cParameters::getControls()
{
    using Channel = Rtv2cEqChannel;
    using Kind = TubeEqControl::Kind;

    // Built once, on the first call. Unlike the mid-range equaliser's table, places holds
    // frequencies in Hz and not positions. It still runs parallel to texts, and each stored limit
    // lies between two neighbours: 65 falls between 60 Hz and 100 Hz, and 12500 between 12 kHz and
    // 16 kHz. A new step therefore needs a text, a place and a limit.
    static const Controls controls {
        { .id = "LowBoost", .name = "Low Boost", .kind = Kind::level, .channelControl = Channel::lowBoost },
        { .id = "LowAtten", .name = "Low Atten", .kind = Kind::level, .channelControl = Channel::lowAtten },
        { .id = "LowFrequency",
          .name = "Low Frequency",
          .kind = Kind::frequency,
          .channelControl = Channel::lowFrequency,
          .texts = "20 Hz|30 Hz|60 Hz|100 Hz",
          .places = { 20, 30, 60, 100 },
          .storedLimits = { 25, 35, 65 } },
        { .id = "HighBoost", .name = "High Boost", .kind = Kind::level, .channelControl = Channel::highBoost },
        { .id = "HighBoostFrequency",
          .name = "High Boost Frequency",
          .kind = Kind::frequency,
          .channelControl = Channel::highBoostFrequency,
          .texts = "3 kHz|4 kHz|5 kHz|8 kHz|10 kHz|12 kHz|16 kHz",
          .places = { 3000, 4000, 5000, 8000, 10000, 12000, 16000 },
          .storedLimits = { 3500, 4500, 5500, 8500, 10500, 12500 } },
        { .id = "HighAtten", .name = "High Atten", .kind = Kind::level, .channelControl = Channel::highAtten },
        { .id = "HighAttenFrequency",
          .name = "High Atten Frequency",
          .kind = Kind::frequency,
          .channelControl = Channel::highAttenFrequency,
          .texts = "5 kHz|10 kHz|20 kHz",
          .places = { 5000, 10000, 20000 },
          .storedLimits = { 5500, 10500 } },
        { .id = "HighBandwidth", .name = "High Bandwidth", .kind = Kind::knob, .channelControl = Channel::highBandwidth },
    };

    return controls;
}

// The ids must be spelt as in the table above.
Rtv2cParameters::Rtv2cParameters (const juce::AudioProcessorValueTreeState& s)
    : TubeEqParameters (s),
      lowAtten (ParameterReference (s, "LowAtten")),
      highAtten (ParameterReference (s, "HighAtten")),
      highAttenFrequency (ParameterReference (s, "HighAttenFrequency")),
      highBandwidth (ParameterReference (s, "HighBandwidth"))
{
}

}
