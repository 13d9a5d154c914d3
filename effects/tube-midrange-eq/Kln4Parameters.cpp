/*
 * Holds the one table that describes this equaliser's own controls, and binds references to the
 * two parameters that the shared base does not offer. The processor builds its layout and legacy
 * list from the table, and the sound receives it too, so a change here reaches all three.
 */
#include "effects/tube-midrange-eq/Kln4Parameters.h"

#include "kit/parameters/ParameterTable.h"
#include "kit/tube/Kln4EqChannel.h"

namespace Vantor
{

const Kln4Parameters::Controls& Kln4Parameters::getControls()
{
    using Channel = Kln4EqChannel;
    using Kind = TubeEqControl::Kind;

    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid. Each frequency entry has as many places as texts, and one stored limit fewer, because
    // a limit lies between two neighbouring labels: 250 falls between 200 Hz and 300 Hz.
    static const Controls controls {
        { .id = "LowBoost", .name = "Low Boost", .kind = Kind::level, .channelControl = Channel::lowBoost },
        { .id = "LowFrequency",
          .name = "Low Frequency",
          .kind = Kind::frequency,
          .channelControl = Channel::lowFrequency,
          .texts = "200 Hz|300 Hz|500 Hz|700 Hz|1000 Hz",
          .places = { 0, 1, 2, 3, 4 },
          .storedLimits = { 250, 350, 550, 750 } },
        { .id = "MidCut", .name = "Mid Cut", .kind = Kind::level, .channelControl = Channel::midCut },
        { .id = "MidCutFrequency",
          .name = "Mid Cut Frequency",
          .kind = Kind::frequency,
          .channelControl = Channel::midFrequency,
          .texts = "200 Hz|300 Hz|500 Hz|700 Hz|1 kHz|1.5 kHz|2 kHz|3 kHz|4 kHz|5 kHz|7 kHz",
          .places = { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10 },
          .storedLimits = { 250, 350, 550, 750, 1250, 1550, 2500, 3500, 4500, 5500 } },
        { .id = "HighBoost", .name = "High Boost", .kind = Kind::level, .channelControl = Channel::highBoost },
        { .id = "HighBoostFrequency",
          .name = "High Boost Frequency",
          .kind = Kind::frequency,
          .channelControl = Channel::highFrequency,
          .texts = "1.5 kHz|2 kHz|3 kHz|4 kHz|5 kHz",
          .places = { 0, 1, 2, 3, 4 },
          .storedLimits = { 1750, 2500, 3500, 4500 } },
    };

    return controls;
}

// The ids must match those in the table above.
Kln4Parameters::Kln4Parameters (const juce::AudioProcessorValueTreeState& s)
    : TubeEqParameters (s),
      midCut (ParameterReference (s, "MidCut")),
      midCutFrequency (ParameterReference (s, "MidCutFrequency"))
{
}

}
