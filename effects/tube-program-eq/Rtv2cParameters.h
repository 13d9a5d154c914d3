#pragma once

#include "kit/effect/TubeEqParameters.h"

namespace Vantor
{

/** The tube program equaliser's parameters, to be read and set without a search. */
struct Rtv2cParameters : TubeEqParameters
{
    static const Controls& getControls();

    explicit Rtv2cParameters (const juce::AudioProcessorValueTreeState&);

    AudioParameterSmoothedFloat& lowAtten;
    AudioParameterSmoothedFloat& highAtten;
    AudioParameterSmoothedFloat& highAttenFrequency;
    AudioParameterSmoothedFloat& highBandwidth;
};

}
