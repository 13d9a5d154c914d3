/*
 * Provides an effect with a simple, predictable sound for tests that need a hosted plug-in without
 * loading one. Options decide its channels, latency, parameters, editor and apparent format, and
 * are fixed once it is built. Shared flags and counters in them let a test watch the effect's life
 * after handing over its ownership. The host has to call prepareToPlay() before processBlock(), or
 * the output is silent.
 */
#pragma once

#include "platform/SoundProcessor.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <functional>
#include <memory>
#include <vector>

namespace Vantor::Test
{

/** A plug-in that lives in the test: multiplies the sound by one parameter and then adds another, so that the order of two
    such effects is heard. Its parameters are "Mul-tiply" and "Add", 0 to 1, and those that are asked for.
*/
class TestEffect final : public Platform::SoundProcessor<juce::AudioPluginInstance>
{
public:
    // The shared pointers are copied along with the options, so a test that keeps its own copy can
    // still read them when the effect is gone.
    struct Options
    {
        float factor = 1.0f, offset = 0.0f;
        int fixedChannels = 0; // 0: one or two
        int latency = 0;
        std::vector<juce::String> furtherParameters;
        bool areAutomatable = true;
        std::shared_ptr<bool> wasDeleted;
        std::shared_ptr<int> numPreparations;
        AEffect* vst = nullptr; // pretends to be a VST plug-in
        std::function<juce::AudioProcessorEditor*(juce::AudioProcessor&)> makeEditor;
    };

    explicit TestEffect (Options effectOptions)
        : SoundProcessor (makeBuses (effectOptions.fixedChannels == 1 ? juce::AudioChannelSet::mono() : juce::AudioChannelSet::stereo())),
          options (std::move (effectOptions))
    {
        // Reads the member, since the argument has been moved from. The order of these calls is
        // the order of the parameters.
        factor = add ("Mul-tiply", options.factor);
        offset = add ("Add", options.offset);

        for (const auto& name : options.furtherParameters)
            add (name, 0.0f);

        setLatencySamples (options.latency);
    }

    ~TestEffect() override
    {
        if (options.wasDeleted != nullptr)
            *options.wasDeleted = true;
    }

    bool isBusesLayoutSupported (const BusesLayout& layout) const override
    {
        const auto numChannels = layout.getMainInputChannels();
        // Mono to mono passes and mono to stereo does not. A disabled main bus counts 0 channels
        // and is refused, and with fixedChannels at 1 a stereo layout is refused too.
        return numChannels == layout.getMainOutputChannels() && numChannels > 0 && (options.fixedChannels == 0 || options.fixedChannels == numChannels);
    }

    void prepareToPlay (double, int) override
    {
        isPrepared = true;

        if (options.numPreparations != nullptr)
            ++*options.numPreparations;
    }

    void releaseResources() override { isPrepared = false; }

    void processBlock (juce::AudioBuffer<float>& buffer, juce::MidiBuffer&) override
    {
        for (int channel = 0; channel < buffer.getNumChannels(); ++channel)
            for (int i = 0; i < buffer.getNumSamples(); ++i)
                buffer.setSample (channel, i, isPrepared ? buffer.getSample (channel, i) * factor->get() + offset->get() : 0.0f);
    }

    void getExtensions (juce::ExtensionsVisitor& visitor) const override
    {
        struct Client : juce::ExtensionsVisitor::VSTClient
        {
            explicit Client (AEffect* effect) : vst (effect) {}
            AEffect* getAEffectPtr() const noexcept override { return vst; }

            AEffect* const vst;
        };

        if (options.vst != nullptr)
            visitor.visitVSTClient (Client (options.vst));
    }

    const juce::String getName() const override { return "Test Effect"; }
    void fillInPluginDescription (juce::PluginDescription&) const override {}
    bool hasEditor() const override { return options.makeEditor != nullptr; }
    juce::AudioProcessorEditor* createEditor() override { return hasEditor() ? options.makeEditor (*this) : nullptr; }
    void getStateInformation (juce::MemoryBlock&) override {}
    void setStateInformation (const void*, int) override {}

private:
    static BusesProperties makeBuses (const juce::AudioChannelSet& channels)
    {
        return BusesProperties().withInput ("Input", channels).withOutput ("Output", channels);
    }

    juce::AudioParameterFloat* add (const juce::String& name, float value)
    {
        const juce::NormalisableRange<float> range (0.0f, 1.0f);
        const auto attributes = juce::AudioParameterFloatAttributes().withAutomatable (options.areAutomatable);
        // The name serves as the parameter's id as well, so names must differ within one effect.
        auto parameter = std::make_unique<juce::AudioParameterFloat> (juce::ParameterID { name, 1 }, name, range, value, attributes);
        // Taken before the move, after which the unique_ptr is empty. The processor owns the
        // parameter from then on, and the pointer stays good as long as the effect lives.
        auto* added = parameter.get();
        addHostedParameter (std::move (parameter));
        return added;
    }

    // Declared before the parameters because add() reads areAutomatable from it.
    const Options options;
    juce::AudioParameterFloat *factor, *offset;
    bool isPrepared = false;
};

/** A TestEffect that multiplies and then adds. */
inline std::unique_ptr<juce::AudioPluginInstance> makeEffect (float factor, float offset = 0.0f)
{
    TestEffect::Options options;
    options.factor = factor;
    options.offset = offset;
    return std::make_unique<TestEffect> (options);
}

}
