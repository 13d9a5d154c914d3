#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"

#include "glue/device/EffectTypes.h"
#include "kit/vintage/Kln4EqChannel.h"
#include "kit/vintage/TubeEqSound.h"

#include <utility>

namespace Vantor
{

namespace
{

EffectDescription describe()
{
    EffectDescription description;
    description.version = "3.2.6";
    description.updatePath = "kln-4/windows/release";
    description.effectType = EffectType::tubeMidRangeEq;
    description.bypassParameterId = "EQBypass";
    description.legacyParameters = { 8, Kln4Parameters::convertLegacyValue };
    description.windowSize = { 935, 230 };
    return description;
}

std::unique_ptr<EffectSound> makeSound (Kln4Parameters& p)
{
    using Channel = Kln4EqChannel;
    const auto fiveSteps = TubeEqSound::spread ({ 0.0f, 1.0f, 2.0f, 3.0f, 4.0f });
    const auto elevenSteps = TubeEqSound::spread ({ 0.0f, 1.0f, 2.0f, 3.0f, 4.0f, 5.0f, 6.0f, 7.0f, 8.0f, 9.0f, 10.0f });

    std::vector<TubeEqSound::Link> links {
        { p.lowBoost, Channel::lowBoost, true },
        { p.lowFrequency, Channel::lowFrequency, false, fiveSteps },
        { p.highBoost, Channel::highBoost, true },
        { p.highBoostFrequency, Channel::highFrequency, false, fiveSteps },
        { p.midCut, Channel::midCut, true },
        { p.midCutFrequency, Channel::midFrequency, false, elevenSteps },
    };

    return std::make_unique<TubeEqSound> (std::make_unique<Channel>(), p.isIn, std::move (links));
}

}

Kln4AudioProcessor::Kln4AudioProcessor (EffectBuild build)
    : EffectProcessor (describe(), std::move (build), Kln4Parameters::createLayout())
{
    if (! isPrintBuild())
        setSound (makeSound (parameters));
}

Kln4AudioProcessor::~Kln4AudioProcessor()
{
    leaveLink();
}

}
