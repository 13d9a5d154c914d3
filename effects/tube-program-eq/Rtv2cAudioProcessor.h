#pragma once

#include "effects/tube-program-eq/Rtv2cParameters.h"
#include "kit/effect/EffectProcessor.h"

namespace Vantor
{

/** The tube program equaliser as a plug-in. */
class Rtv2cAudioProcessor final : public EffectProcessor
{
public:
    explicit Rtv2cAudioProcessor (EffectBuild);
    ~Rtv2cAudioProcessor() override;

    Rtv2cParameters parameters { parameterState };
};

}
