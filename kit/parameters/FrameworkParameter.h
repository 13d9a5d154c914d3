#pragma once

#include "kit/parameters/BindableParameter.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <vector>

namespace Vantor
{

/** Adapts one of the framework's parameters to BindableParameter. */
class FrameworkParameter final : public BindableParameter
{
public:
    explicit FrameworkParameter (juce::RangedAudioParameter& parameterToUse) : parameter (parameterToUse) {}

    juce::String getId() const override { return parameter.paramID; }
    juce::NormalisableRange<float> getRange() const override { return parameter.getNormalisableRange(); }
    float getDefault() const override { return parameter.convertFrom0to1 (parameter.getDefaultValue()); }
    float getValue() const override { return parameter.convertFrom0to1 (parameter.getValue()); }
    void setValue (float newValue) override;
    juce::String getText (float value) const override;
    void beginChangeGesture() override { parameter.beginChangeGesture(); }
    void endChangeGesture() override { parameter.endChangeGesture(); }

private:
    juce::RangedAudioParameter& parameter;
};

/** Adapts all parameters of a processor for views. Construct it after the processor has added them all. */
class FrameworkParameters
{
public:
    explicit FrameworkParameters (const juce::AudioProcessor&);

    BindableParameter& operator[] (const juce::AudioProcessorParameter&);

    /** The processor must have a parameter of this id. */
    BindableParameter& operator[] (juce::StringRef id);

private:
    std::vector<FrameworkParameter> parameters;

    JUCE_DECLARE_NON_COPYABLE (FrameworkParameters)
};

}
