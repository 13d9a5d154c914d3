#pragma once

#include "glue/rules/mixers/MixerSideEffects.h"

namespace Vantor
{

/** The mixer channels of an interface whose solo applies to all mixers, and whose stereo channels keep their pan centred. */
class PLX4RMixerSideEffects : public MixerSideEffects
{
public:
    using MixerSideEffects::MixerSideEffects;

protected:
    void handlePropertyChange (const juce::Identifier&) override;
    void updatePan (bool isStereo) override;
};

}
