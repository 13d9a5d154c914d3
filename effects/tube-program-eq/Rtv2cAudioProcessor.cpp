#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"

#include "glue/device/EffectTypes.h"
#include "kit/vintage/Rtv2cEqChannel.h"
#include "kit/vintage/TubeEqSound.h"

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
    description.legacyParameters = { 10, Rtv2cParameters::convertLegacyValue };
    description.windowSize = { 935, 315 };
    return description;
}

std::unique_ptr<EffectSound> makeSound (Rtv2cParameters& p)
{
    using Channel = Rtv2cEqChannel;

    std::vector<TubeEqSound::Link> links {
        { p.lowBoost, Channel::lowBoost, true },
        { p.lowFrequency, Channel::lowFrequency, false, TubeEqSound::spread ({ 20.0f, 30.0f, 60.0f, 100.0f }) },
        { p.lowAtten, Channel::lowAtten, true },
        { p.highBandwidth, Channel::highBandwidth },
        { p.highBoost, Channel::highBoost, true },
        { p.highBoostFrequency, Channel::highBoostFrequency, false, TubeEqSound::spread ({ 3000.0f, 4000.0f, 5000.0f, 8000.0f, 10000.0f, 12000.0f, 16000.0f }) },
        { p.highAtten, Channel::highAtten, true },
        { p.highAttenFrequency, Channel::highAttenFrequency, false, TubeEqSound::spread ({ 5000.0f, 10000.0f, 20000.0f }) },
    };

    return std::make_unique<TubeEqSound> (std::make_unique<Channel>(), p.isIn, std::move (links));
}

}

Rtv2cAudioProcessor::Rtv2cAudioProcessor (EffectBuild build)
    : EffectProcessor (describe(), std::move (build), Rtv2cParameters::createLayout())
{
    if (! isPrintBuild())
        setSound (makeSound (parameters));
}

Rtv2cAudioProcessor::~Rtv2cAudioProcessor()
{
    leaveLink();
}

}
