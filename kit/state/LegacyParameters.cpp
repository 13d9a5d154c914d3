/*
 * Moves parameters from the older dictionary format into a live processor or into a state tree.
 * The two readers decode a rack or a preset and return a copy of its parameter dictionary; the two
 * writers share one loop that looks up each key, drops unusable numbers and converts the rest
 * before storing them.
 */
#include "kit/state/LegacyParameters.h"

#include "kit/state/DictionaryBlob.h"
#include "kit/state/StateChunk.h"

namespace Vantor
{

namespace
{

constexpr auto parameterKey = "FXParameterDict";

std::unique_ptr<EncodableDictionary> copyParameters (const EncodableDictionary& effect)
{
    const auto* parameters = effect.getDictionary (parameterKey);
    // The copy is deep because the decoded tree that holds the original is destroyed when the
    // reader returns.
    return parameters != nullptr ? std::make_unique<EncodableDictionary> (*parameters) : nullptr;
}

/** Calls a function with each stored parameter and its value. */
template <typename Function>
void forEachParameter (const LegacyParameters& legacy, const EncodableDictionary& dictionary, const juce::AudioProcessor& processor, Function&& function)
{
    // A key past the processor's last parameter yields null from JUCE's array and is skipped, as
    // are parameters without a range.
    for (int key = 0; key < legacy.numKeys; ++key)
        if (auto* parameter = dynamic_cast<juce::RangedAudioParameter*> (processor.getParameters()[key]))
            if (const auto value = findFiniteNumber (dictionary, std::to_string (key)))
                function (*parameter, legacy.convert != nullptr ? legacy.convert (key, *value) : *value);
}

bool isSwitch (const juce::RangedAudioParameter& parameter)
{
    return dynamic_cast<const juce::AudioParameterBool*> (&parameter) != nullptr;
}

}

void LegacyParameters::applyParameterDict (const EncodableDictionary& dictionary, const juce::AudioProcessor& processor) const
{
    forEachParameter (*this, dictionary, processor, [] (auto& parameter, double value) {
        const auto plain = static_cast<float> (value);

        // A switch stored as 0.5, say, keeps its current setting.
        if (isSwitch (parameter) && plain != 0.0f && plain != 1.0f)
            return;

        // Compared in plain units, so the host hears only of real changes.
        if (parameter.convertFrom0to1 (parameter.getValue()) != plain)
            parameter.setValueNotifyingHost (parameter.convertTo0to1 (plain));
    });
}

void LegacyParameters::parameterDictToState (const EncodableDictionary& dictionary, const juce::AudioProcessor& processor, juce::ValueTree& state) const
{
    forEachParameter (*this, dictionary, processor, [&state] (auto& parameter, double value) {
        const auto plain = static_cast<float> (value);
        // Here a switch stored as 0.5 is written as off, not skipped.
        getOrCreateParameterNode (state, parameter.paramID).setProperty ("value", isSwitch (parameter) ? (plain == 1.0f ? 1.0f : 0.0f) : plain, nullptr);
    });
}

std::unique_ptr<EncodableDictionary> readLegacyRack (const void* data, std::size_t size)
{
    // Elements without a parameter dictionary are passed over, so the result may come from a later
    // effect.
    if (const auto rack = readDictionary (data, size))
        if (const auto* effects = rack->getArray ("FXArray"))
            for (const auto& element : effects->elements)
                if (const auto* effect = dynamic_cast<const EncodableDictionary*> (element.get()))
                    if (auto parameters = copyParameters (*effect))
                        return parameters;

    return {};
}

std::unique_ptr<EncodableDictionary> readLegacyPreset (const void* data, std::size_t size)
{
    const auto effect = readDictionary (data, size);
    return effect != nullptr ? copyParameters (*effect) : nullptr;
}

}
