/*
 * Joins the general effect processor with typed references to this equaliser's parameters.
 */
#pragma once

#include "effects/tube-midrange-eq/Kln4Parameters.h"
#include "kit/effect/EffectProcessor.h"

namespace Vantor
{

/** The tube mid-range equaliser as a plug-in. */
class Kln4AudioProcessor final : public EffectProcessor
{
public:
    Kln4AudioProcessor (EffectBuild, SoundMaker<Kln4AudioProcessor>);
    ~Kln4AudioProcessor() override;

    juce::AudioProcessorEditor* createEditor() override;

    /* Bound to the base class's parameterState, which is constructed first. */
    Kln4Parameters parameters { parameterState };
};

}
