/*
 * Assembles the equaliser's processor from a fixed description, a parameter layout and an optional
 * sound maker, and opens its editor. The layout and the legacy parameter list are both built from
 * the same control table.
 */
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"

#include "effects/tube-midrange-eq/editor/Kln4AudioProcessorEditor.h"
#include "glue/device/EffectTypes.h"

#include <utility>

namespace Vantor
{

namespace
{

EffectDescription describe()
{
    EffectDescription description;
    description.updatePath = "kln-4/windows/release";
    description.effectType = EffectType::tubeMidRangeEq;
    description.bypassParameterId = "EQBypass";
    description.legacyParameters = Kln4Parameters::describeLegacyParameters (Kln4Parameters::getControls());
    description.windowSize = { 935, 230 };
    return description;
}

}

Kln4AudioProcessor::Kln4AudioProcessor (EffectBuild build, SoundMaker<Kln4AudioProcessor> makeSound)
    : EffectProcessor (describe(), std::move (build), Kln4Parameters::createLayout (Kln4Parameters::getControls()))
{
    // The base class and the parameter references exist by now, so the maker may read them. A null
    // maker leaves the sound unset.
    if (makeSound != nullptr)
        setSound (makeSound (*this));
}

Kln4AudioProcessor::~Kln4AudioProcessor()
{
    // Called here because this class's own members are already gone when the base destructor runs.
    leaveLink();
}

juce::AudioProcessorEditor* Kln4AudioProcessor::createEditor()
{
    return new Kln4AudioProcessorEditor (*this);
}

}
