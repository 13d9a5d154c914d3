#include "kit/parameters/ParameterTable.h"

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

std::unique_ptr<juce::RangedAudioParameter> makeParameter (const ParameterRow& row)
{
    const juce::ParameterID id (row.id, 1);
    const juce::NormalisableRange<float> range (row.range.start, row.range.end, row.range.interval, row.range.skew);
    auto attributes = juce::AudioParameterFloatAttributes().withLabel (row.label);

    if (row.toText != nullptr)
        attributes = attributes.withStringFromValueFunction (row.toText);

    switch (row.kind)
    {
        case ParameterKind::hiddenSmoothed:
            return std::make_unique<NonAutomatedAudioParameterSmoothedFloat> (id, row.name, range, row.defaultValue, attributes);

        case ParameterKind::toggle:
            return std::make_unique<juce::AudioParameterBool> (id, row.name, row.defaultValue != 0.0f);

        case ParameterKind::hiddenToggle:
            return std::make_unique<NonAutomatedAudioParameterBool> (id, row.name, row.defaultValue != 0.0f);

        case ParameterKind::choice:
            return std::make_unique<juce::AudioParameterChoice> (id, row.name, juce::StringArray::fromTokens (row.label, "|", {}), static_cast<int> (row.defaultValue));

        case ParameterKind::smoothed:
            break;
    }

    return std::make_unique<AudioParameterSmoothedFloat> (id, row.name, range, row.defaultValue, attributes);
}

}
