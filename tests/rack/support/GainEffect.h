#pragma once

#include "rack/effects/FXIdentifier.h"
#include "rack/effects/FXProcessor.h"

#include <cstdint>
#include <memory>

namespace Vantor::Rack::Test
{

/** The simplest effect, with a parameter of each kind: it multiplies by "Gain" and then adds "Offset", so that the
    order of two can be heard. It can pass for any kind of effect, and have more parameters that do nothing.
*/
class GainEffect : public FXProcessor
{
public:
    explicit GainEffect (const EncodableDictionary* saved = nullptr, int kind = FXIdentifier::gain, int numSpare = 0)
        : FXProcessor (saved), identifier (kind)
    {
        for (int i = 0; i < numSpare; ++i)
            addBoolParameter ({ .name = "Spare" });

        bindParameterDict();
    }

    int getFXIdentifier() const override { return identifier; }
    bool hasEditor() const override { return false; }
    juce::AudioProcessorEditor* createEditor() override { return nullptr; }
    void prepareToPlay (double, int) override {}

    /** One section for mono, none for stereo. */
    std::unique_ptr<EncodableArray> getDspCoefficients (bool stereo, bool) override
    {
        if (stereo)
            return nullptr;

        auto sections = std::make_unique<EncodableArray>();
        sections->elements.push_back (std::make_unique<EncodableValue<double>> (gain.getDisplayedValue()));
        return sections;
    }

    VantorParameterFloat& gain = addFloatParameter ({ .name = "Gain", .range = { 0.0f, 4.0f }, .defaultValue = 1.0f });
    VantorParameterBool& secret = addBoolParameter ({ .name = "Secret", .isPrivate = true });
    VantorParameterFloat& offset = addFloatParameter ({ .name = "Offset", .range = { -8.0f, 8.0f, 0.25f }, .label = "V" });
    VantorParameterChoice& colour = addChoiceParameter ({ .name = "Colour", .choices = { "Red", "Green", "Blue" } });

    int longestPiece = 0;

private:
    void process (juce::AudioBuffer<float>& buffer) noexcept override
    {
        longestPiece = juce::jmax (longestPiece, buffer.getNumSamples());
        buffer.applyGain (gain.getPlainValue());

        for (int channel = 0; channel < buffer.getNumChannels(); ++channel)
            juce::FloatVectorOperations::add (buffer.getWritePointer (channel), offset.getPlainValue(), buffer.getNumSamples());
    }

    const int identifier;
};

}
