/*
 * Sets up the program equaliser's processor: the description and parameter layout go to the base
 * class, then the sound is made if a maker was given. The editor is created on request.
 */
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"

#include "effects/tube-program-eq/editor/Rtv2cAudioProcessorEditor.h"
#include "glue/device/EffectTypes.h"

#include <utility>

namespace Vantor
{

namespace
{

EffectDescription describe()
{
    EffectDescription description;
    description.updatePath = "rtv-2c/windows/release";
    description.effectType = EffectType::tubeProgramEq;
    description.bypassParameterId = "EQBypass";
    description.legacyParameters = Rtv2cParameters::describeLegacyParameters (Rtv2cParameters::getControls());
    description.windowSize = { 935, 315 };
    return description;
}

}

Rtv2cAudioProcessor::Rtv2cAudioProcessor (EffectBuild build, SoundMaker<Rtv2cAudioProcessor> makeSound)
    : EffectProcessor (describe(), std::move (build), Rtv2cParameters::createLayout (Rtv2cParameters::getControls()))
{
    // The maker receives a processor whose parameter state is complete, which the sound needs.
    // Without a maker no sound is set.
    if (makeSound != nullptr)
        setSound (makeSound (*this));
}

Rtv2cAudioProcessor::~Rtv2cAudioProcessor()
{
    // Must happen in this destructor, while the parameter references and the rest of this class
    // still exist.
    leaveLink();
}

juce::AudioProcessorEditor* Rtv2cAudioProcessor::createEditor()
{
    return new Rtv2cAudioProcessorEditor (*this);
}

}
