#include "effects/modern-eq/SelvaneAudioProcessor.h"

#include "effects/modern-eq/editor/SelvaneAudioProcessorEditor.h"
#include "glue/device/EffectTypes.h"
#include "kit/state/StateChunk.h"

#include <utility>

namespace Vantor
{

namespace
{

/** In older states, any value but 0 turns a solo switch on. */
double convertLegacyValue (int key, double storedValue)
{
    const auto isSolo = key == 38 || (key <= 36 && key % 6 == 0 && key > 0);
    return isSolo && storedValue != 0.0 ? 1.0 : storedValue;
}

EffectDescription describe()
{
    EffectDescription description;
    description.updatePath = "selvane/windows/release";
    description.effectType = EffectType::modernEq;
    description.bypassParameterId = "Bypass";
    description.legacyParameters = { 39, convertLegacyValue };
    description.addsMissingVersion = false;
    description.startsWithVersion = false;
    return description;
}

}

SelvaneAudioProcessor::SelvaneAudioProcessor (EffectBuild build, SoundMaker<SelvaneAudioProcessor> makeSound)
    : EffectProcessor (describe(), std::move (build), EqParameterHandles::createLayout())
{
    if (makeSound != nullptr)
        setSound (makeSound (*this));

    parameterState.addParameterListener (parameters.selectedBand.paramID, this);
}

SelvaneAudioProcessor::~SelvaneAudioProcessor()
{
    leaveLink();
    parameterState.removeParameterListener (parameters.selectedBand.paramID, this);
}

juce::AudioProcessorEditor* SelvaneAudioProcessor::createEditor()
{
    return new SelvaneAudioProcessorEditor (*this);
}

bool SelvaneAudioProcessor::loadPreset (const void* data, std::size_t size)
{
    const auto band = getSelectedBand();

    if (! EffectProcessor::loadPreset (data, size))
        return false;

    setSelectedBand (band);
    return true;
}

void SelvaneAudioProcessor::setSelectedBand (int band)
{
    bindable[parameters.selectedBand].setValue (static_cast<float> (band));
    soloBand = band; // the parameter's listeners aren't called if it already has this value
}

void SelvaneAudioProcessor::parameterChanged (const juce::String&, float value)
{
    soloBand = static_cast<int> (value);
}

/** In a new instance the parameter names another band than the one that is selected. Its states leave the band out, so
    that restoring them changes neither.
*/
juce::ValueTree SelvaneAudioProcessor::copyState()
{
    auto state = EffectProcessor::copyState();

    if (static_cast<int> (parameters.selectedBand.get()) != getSelectedBand())
        state.removeChild (state.getChildWithProperty ("id", parameters.selectedBand.paramID), nullptr);

    return state;
}

/** Takes over the state's selected band, or keeps the current one in a state without any. */
void SelvaneAudioProcessor::completeState (juce::ValueTree& state)
{
    auto band = getOrCreateParameterNode (state, parameters.selectedBand.paramID);

    if (band.hasProperty ("value"))
        soloBand = static_cast<int> (parameters.selectedBand.range.getRange().clipValue (band["value"]));
    else
        band.setProperty ("value", parameters.selectedBand.get(), nullptr);
}

void SelvaneAudioProcessor::stateRestored()
{
    parameters.voicing.setValueNotifyingHost (0.0f);
}

}
