#include "glue/device/EffectTypes.h"
#include "glue/tree/Identifiers.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "tests/host/support/EffectInstallation.h"
#include "tests/support/HeapCalls.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <thread>

namespace Vantor::Mirel::Test
{

using Vantor::Test::waitUntil;

/** The compressor as it is installed, in VantorMirel. */
class HostedCompressor : public testing::Test
{
protected:
    std::unique_ptr<juce::AudioPluginInstance> load()
    {
        juce::PluginDescription description;
        juce::String error;
        EXPECT_TRUE (InstalledEffects().find (EffectType::modernCompressor, description));
        auto plugin = juce::VSTPluginFormat().createInstanceFromDescription (description, 48000.0, 512, error);
        EXPECT_NE (plugin, nullptr) << error;
        return plugin;
    }

    const Vantor::Test::EffectInstallation installation { "Brannic.so" };
    VantorMirelAudioProcessor processor;
};

TEST_F (HostedCompressor, showsItsParametersToTheWorkstation)
{
    processor.monitorChain.insert (load(), 0, 4);
    EXPECT_EQ (processor.getParameters()[3]->getName (100), "Monitor FX 1: Brannic: Threshold");

    auto* threshold = processor.getParameters()[3];
    threshold->setValue (0.0f);
    const auto text = threshold->getCurrentValueAsText();
    threshold->setValue (1.0f);
    EXPECT_NE (threshold->getCurrentValueAsText(), text);
}

TEST_F (HostedCompressor, sharesItsPresetsNameWithItsSlot)
{
    juce::ValueTree slot { "fx0", { { Id::fxPresetName, "Vocals" }, { Id::fxIsDirty, true } } };
    processor.effectsChannel.getRack (Rack::monitor).appendChild (slot, nullptr);
    auto& effect = processor.monitorChain.insert (load(), 0, 4);

    effect.setParameterById (Id::Threshold, 0.25f);
    effect.pushPresetState (slot);
    slot.setProperty (Id::fxPresetName, "", nullptr);
    slot.setProperty (Id::fxIsDirty, false, nullptr);
    effect.updateSlotPreset();

    EXPECT_TRUE (waitUntil ([&] { return slot[Id::fxPresetName] == "Vocals"; }));
    EXPECT_TRUE (slot[Id::fxIsDirty]);
    EXPECT_NEAR (processor.getParameters()[3]->getValue(), 0.25f, 1e-3f);
}

TEST_F (HostedCompressor, takesNoMemoryOnTheAudioThread)
{
    processor.prepareToPlay (48000.0, 512);
    processor.monitorChain.insert (load(), 0, EffectType::modernCompressor);

    std::thread ([&] {
        // The framework remembers each thread that sets a parameter.
        auto* threshold = processor.getParameters()[3];
        threshold->setValueNotifyingHost (0.25f);

        juce::AudioBuffer<float> buffer (2, 1024);
        juce::MidiBuffer midi;
        juce::Random random (1);
        buffer.clear();
        const Vantor::Test::HeapCalls heapCalls;

        for (int i = 0; i < 100; ++i)
        {
            juce::AudioBuffer<float> block (buffer.getArrayOfWritePointers(), 2, 1 + random.nextInt (1024));
            threshold->setValueNotifyingHost (random.nextFloat());
            processor.processBlock (block, midi);
        }

        EXPECT_EQ (heapCalls.count(), 0);
    }).join();
}

TEST_F (HostedCompressor, staysOnATrackThatBecomesStereo)
{
    const auto mono = juce::AudioChannelSet::mono(), stereo = juce::AudioChannelSet::stereo();
    ASSERT_TRUE (processor.setBusesLayout ({ { mono }, { mono } }));
    processor.prepareToPlay (48000.0, 512);
    processor.monitorChain.insert (load(), 0, EffectType::modernCompressor);

    for (const auto& channels : { mono, stereo })
    {
        ASSERT_TRUE (processor.setBusesLayout ({ { channels }, { channels } }));
        processor.prepareToPlay (48000.0, 512);

        juce::AudioBuffer<float> buffer (channels.size(), 512);
        juce::MidiBuffer midi;
        buffer.clear();

        for (int i = 0; i < 512; ++i)
            buffer.setSample (0, i, 0.01f);

        // Below the threshold, the sound passes as it is, each channel on its own.
        processor.processBlock (buffer, midi);
        EXPECT_NEAR (buffer.getSample (0, 511), 0.01f, 1e-4f) << channels.size();
        EXPECT_EQ (buffer.getMagnitude (channels.size() - 1, 0, 512) > 0.0f, channels == mono);
    }
}

}
