/*
 * Supplies the control table and the export filters for a program equaliser that comes in two
 * variants. The base does the parameters, the smoothing and the audio for both, and the variant
 * flag only selects the identifier here.
 */
#include "rack/effects/equalisers/TubeHollinProcessor.h"

#include "rack/effects/CoefficientBlock.h"
#include "rack/effects/FXIdentifier.h"

namespace Vantor::Rack
{

namespace
{

using Channel = Rtv2cEqChannel;

// The order must match ParameterIndex, as the base finds each value by its row. No row lists
// steps, so the frequencies are linear: 60 Hz in the range from 20 to 100 becomes position 0.5.
// Rows without a range run from 0 to 10.
constexpr TubeEqProcessor::Control controlRows[] = {
    { .name = "Low Boost", .channelControl = Channel::lowBoost, .isLevel = true },
    { .name = "Low Atten", .channelControl = Channel::lowAtten, .isLevel = true },
    { .name = "Low Frequency", .channelControl = Channel::lowFrequency, .minimum = 20.0f, .maximum = 100.0f },
    { .name = "High Boost", .channelControl = Channel::highBoost, .isLevel = true },
    { .name = "High Boost Frequency", .channelControl = Channel::highBoostFrequency, .minimum = 3000.0f, .maximum = 16000.0f },
    { .name = "High Atten", .channelControl = Channel::highAtten, .isLevel = true },
    { .name = "High Atten Frequency", .channelControl = Channel::highAttenFrequency, .minimum = 5000.0f, .maximum = 20000.0f },
    { .name = "High Bandwidth", .channelControl = Channel::highBandwidth },
};

}

TubeHollinProcessor::TubeHollinProcessor (const EncodableDictionary* saved, bool isSolidState)
    : TubeEqProcessor (saved, controlRows), solidState (isSolidState)
{
}

int TubeHollinProcessor::getFXIdentifier() const
{
    return solidState ? FXIdentifier::solidStateProgramEq : FXIdentifier::tubeProgramEq;
}

void TubeHollinProcessor::addFilterSections (CoefficientBlock& block) const
{
    // Reads the coefficients that getDspCoefficients has just refreshed. The first-order filters
    // need their own call, so a filter that changes its order must change its call too.
    const auto& sections = exportChannel.getSections();
    block.addFirstOrderSection (sections.lowAtten.coefficients);
    block.addFirstOrderSection (sections.highAtten.coefficients);
    block.addSection (sections.highBoost.coefficients);
    block.addFirstOrderSection (sections.lowBoost.coefficients);
    block.addSection (sections.presence.coefficients);
}

}
