#include "kit/parameters/ParameterTable.h"

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

namespace
{

juce::StringArray splitTexts (const ParameterRow& row)
{
    return juce::StringArray::fromTokens (row.label, "|", {});
}

/** Understands the texts that a parameter shows, and its plain numbers. */
float findText (const juce::StringArray& texts, const juce::String& text)
{
    const auto index = texts.indexOf (text.trim(), true);
    return index >= 0 ? static_cast<float> (index) : text.getFloatValue();
}

std::unique_ptr<juce::RangedAudioParameter> makeSteps (const ParameterRow& row)
{
    const auto texts = splitTexts (row);
    const auto attributes = juce::AudioParameterFloatAttributes()
                                .withStringFromValueFunction ([texts] (float value, int) { return texts[static_cast<int> (value)]; })
                                .withValueFromStringFunction ([texts] (const juce::String& text) { return findText (texts, text); });

    const juce::NormalisableRange<float> range (0.0f, static_cast<float> (texts.size() - 1), 1.0f);
    return std::make_unique<AudioParameterSmoothedFloat> (juce::ParameterID (row.id, 1), row.name, range, row.defaultValue, attributes);
}

std::unique_ptr<juce::RangedAudioParameter> makeSwitch (const ParameterRow& row)
{
    juce::AudioParameterBoolAttributes attributes;

    if (const auto texts = splitTexts (row); texts.size() == 2)
        attributes = attributes.withStringFromValueFunction ([texts] (bool isOn, int) { return texts[isOn ? 1 : 0]; })
                         .withValueFromStringFunction ([texts] (const juce::String& text) { return findText (texts, text) != 0.0f; });

    return std::make_unique<juce::AudioParameterBool> (juce::ParameterID (row.id, 1), row.name, row.defaultValue != 0.0f, attributes);
}

}

std::unique_ptr<juce::RangedAudioParameter> makeParameter (const ParameterRow& row)
{
    const juce::ParameterID id (row.id, 1);
    const juce::NormalisableRange<float> range (row.range.start, row.range.end, row.range.interval, row.range.skew);
    auto attributes = juce::AudioParameterFloatAttributes().withLabel (row.label);

    if (row.toText != nullptr)
        attributes = attributes.withStringFromValueFunction (row.toText);

    if (row.fromText != nullptr)
        attributes = attributes.withValueFromStringFunction (row.fromText);

    switch (row.kind)
    {
        case ParameterKind::hiddenSmoothed:
            return std::make_unique<NonAutomatedAudioParameterSmoothedFloat> (id, row.name, range, row.defaultValue, attributes);

        case ParameterKind::smoothedSteps:
            return makeSteps (row);

        case ParameterKind::toggle:
            return makeSwitch (row);

        case ParameterKind::hiddenToggle:
            return std::make_unique<NonAutomatedAudioParameterBool> (id, row.name, row.defaultValue != 0.0f);

        case ParameterKind::choice:
            return std::make_unique<juce::AudioParameterChoice> (id, row.name, splitTexts (row), static_cast<int> (row.defaultValue));

        case ParameterKind::smoothed:
            break;
    }

    return std::make_unique<AudioParameterSmoothedFloat> (id, row.name, range, row.defaultValue, attributes);
}

}
