#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"

#include "glue/device/EffectTypes.h"
#include "kit/effect/TubeEqSound.h"
#include "kit/tube/Rtv2cEqChannel.h"

#include <utility>

namespace Vantor
{

namespace
{

EffectDescription describe()
{
    EffectDescription description;
    description.version = "3.1.17";
    description.updatePath = "rtv-2c/windows/release";
    description.effectType = EffectType::tubeProgramEq;
    description.bypassParameterId = "EQBypass";
    description.legacyParameters = Rtv2cParameters::describeLegacyParameters (Rtv2cParameters::getControls());
    description.windowSize = { 935, 315 };
    return description;
}

}

Rtv2cAudioProcessor::Rtv2cAudioProcessor (EffectBuild build)
    : EffectProcessor (describe(), std::move (build), Rtv2cParameters::createLayout (Rtv2cParameters::getControls()))
{
    if (! isPrintBuild())
        setSound (std::make_unique<TubeEqSound> (std::make_unique<Rtv2cEqChannel>(), parameterState, Rtv2cParameters::getControls()));
}

Rtv2cAudioProcessor::~Rtv2cAudioProcessor()
{
    leaveLink();
}

}
