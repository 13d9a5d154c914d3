#pragma once

#include "kit/effect/tube-eq/TubeEqParameters.h"

namespace Vantor
{

/** References to the tube program equaliser's parameters, so that no code has to look them up by id. */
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
