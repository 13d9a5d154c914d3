/*
 * Describes the controls of this equaliser as a constant table and hands it to the base, which
 * makes the parameters, sets the channel's targets and runs the audio. Only the filters for an
 * interface are added here.
 */
#include "rack/effects/equalisers/KLN4Processor.h"

#include "rack/effects/CoefficientBlock.h"

namespace Vantor::Rack
{

namespace
{

using Channel = Kln4EqChannel;
using Control = TubeEqProcessor::Control;

// The list must ascend, as its ends become the range: lowFrequenciesHz gives 200 to 1000 Hz, with
// 200 as the default.
constexpr Control selector (const char* name, unsigned channelControl, std::span<const float> stepsHz)
{
    return { .name = name, .channelControl = channelControl, .minimum = stepsHz.front(), .maximum = stepsHz.back(), .stepsHz = stepsHz };
}

// The order must match ParameterIndex, since the base counts the rows from 1 and puts "In" after
// the last.
constexpr Control controlRows[] = {
    { .name = "Low Boost", .channelControl = Channel::lowBoost, .isLevel = true },
    selector ("Low Frequency", Channel::lowFrequency, KLN4Processor::lowFrequenciesHz),
    { .name = "Mid Cut", .channelControl = Channel::midCut, .isLevel = true },
    selector ("Mid Cut Frequency", Channel::midFrequency, KLN4Processor::midFrequenciesHz),
    { .name = "High Boost", .channelControl = Channel::highBoost, .isLevel = true },
    selector ("High Boost Frequency", Channel::highFrequency, KLN4Processor::highFrequenciesHz),
};

}

KLN4Processor::KLN4Processor (const EncodableDictionary* saved)
    : TubeEqProcessor (saved, controlRows)
{
}

void KLN4Processor::addFilterSections (CoefficientBlock& block) const
{
    // Relies on getDspCoefficients having refreshed the export channel just before.
    for (const auto& section : exportChannel.getSections())
        block.addSection (section.getCoefficients());
}

}
