/*
 * Joins the general effect processor with typed references to the program equaliser's parameters.
 */
#pragma once

#include "effects/tube-program-eq/Rtv2cParameters.h"
#include "kit/effect/EffectProcessor.h"

namespace Vantor
{

/** The tube program equaliser as a plug-in. */
class Rtv2cAudioProcessor final : public EffectProcessor
{
public:
    Rtv2cAudioProcessor (EffectBuild, SoundMaker<Rtv2cAudioProcessor>);
    ~Rtv2cAudioProcessor() override;

    juce::AudioProcessorEditor* createEditor() override;

    /* Refers into the base class's parameterState, so it must not outlive it. */
    Rtv2cParameters parameters { parameterState };
};

}
