/*
 * Wraps each parameter of an effect in an adapter, so that views can read, write and format it
 * through BindableParameter without knowing the effect's classes. The adapters hold only
 * references.
 */
#include "rack/editor/BindableEffect.h"

#include "rack/effects/FXProcessor.h"

namespace Vantor::Rack
{

namespace
{

class EffectParameter final : public BindableParameter
{
public:
    EffectParameter (FXProcessor& owner, RackSubProcessorParameter& target) : effect (owner), parameter (target) {}

    juce::String getId() const override { return juce::String (parameter.index); }
    juce::NormalisableRange<float> getRange() const override { return parameter.range; }
    float getDefault() const override { return parameter.defaultPlainValue; }
    float getValue() const override { return parameter.getPlainValue(); }
    // Writes go through the effect, while reads and gestures go straight to the parameter.
    void setValue (float newValue) override { effect.setParameterValue (parameter.index, newValue, false); }
    juce::String getText (float value) const override { return parameter.getText (parameter.toNormalised (value), 0); }
    void beginChangeGesture() override { parameter.beginChangeGesture(); }
    void endChangeGesture() override { parameter.endChangeGesture(); }

private:
    FXProcessor& effect;
    RackSubProcessorParameter& parameter;
};

}

BindableEffect::BindableEffect (FXProcessor& effect)
{
    // The adapters keep the order of the effect's list. The lookups below therefore rely on each
    // parameter's index being its position in that list.
    for (const auto& parameter : effect.getEffectParameters())
        parameters.push_back (std::make_unique<EffectParameter> (effect, *parameter));
}

BindableParameter& BindableEffect::operator[] (int index) const
{
    jassert (juce::isPositiveAndBelow (index, parameters.size()));
    return *parameters[static_cast<std::size_t> (index)];
}

BindableParameter& BindableEffect::operator[] (const RackSubProcessorParameter& parameter) const
{
    return (*this)[parameter.index];
}

}
