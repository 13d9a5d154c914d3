#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/rules/racks/EQBypassSideEffects.h"
#include "glue/tree/Identifiers.h"
#include "host/loading/RackLoader.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "kit/state/StateChunk.h"
#include "tests/host/support/EffectInstallation.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::Mirel::Test
{

using Vantor::Test::waitUntil;

/** VantorMirel with the real effects, and without an interface. */
class Project : public testing::Test
{
protected:
    static HostParts makeParts()
    {
        HostParts parts;
        parts.makeEffectLoader = [] (auto& owner) { return std::make_unique<RackLoader> (owner, 1); };
        return parts;
    }

    static void load (const VantorMirelAudioProcessor& processor)
    {
        EXPECT_TRUE (waitUntil ([&] { return ! processor.getEffectLoader().isLoading(); }));
        Platform::deliverMessagesFor (150); // what the effects report of it
    }

    static juce::MemoryBlock save (VantorMirelAudioProcessor& processor)
    {
        juce::MemoryBlock state;
        processor.getStateInformation (state);
        return state;
    }

    static float valueOf (VantorMirelAudioProcessor& processor, int slotIndex, const juce::Identifier& id)
    {
        if (const auto* effect = processor.monitorChain.effectAtSlot (slotIndex))
            for (const auto& mapping : effect->getMappings())
                if (mapping.parameterId == id)
                    return mapping.parameter.getValue();

        return -1.0f;
    }

    const Vantor::Test::EffectInstallation installation { "Brannic.so", "KLN-4.so", "RTV-2C.so", "Selvane.so", "VantorChannelStrip.so", "Vell-5C.so" };
    VantorMirelAudioProcessor processor { makeParts() };
    juce::ValueTree rack = processor.effectsChannel.getRack (Rack::monitor);
};

TEST_F (Project, comesBackComplete)
{
    int numSlots = 0;

    for (const auto effectType : { EffectType::modernCompressor, EffectType::modernEq, EffectType::modernCompressor })
        rack.appendChild (FxTree::writeDefaultParameters (effectType, "fx" + juce::String (numSlots++)), nullptr);

    rack.setProperty (Id::visibleIdx, 2, nullptr);
    rack.getChild (1).setProperty (Id::fxPresetName, "Vocals", nullptr);
    load (processor);

    const auto threshold = rack.getChild (0).getChildWithName (Id::parameters).getChildWithName (Id::Threshold);
    const auto initialThreshold = threshold[Id::value];
    processor.getParameters()[3]->setValue (0.25f);
    EXPECT_TRUE (waitUntil ([&] { return threshold[Id::value] != initialThreshold; }));

    rack.getChild (1).setProperty (Id::bypassed, true, nullptr);
    rack.getChild (2).getChildWithName (Id::parameters).getChildWithName (Id::Mix).setProperty (Id::value, 0.5, nullptr);
    load (processor);
    const auto state = save (processor);

    // Into a new instance, and over what another one has loaded.
    VantorMirelAudioProcessor other (makeParts());

    for (int time = 0; time < 2; ++time)
    {
        other.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
        load (other);

        EXPECT_TRUE (other.effectsChannel.getRack (Rack::monitor).isEquivalentTo (rack)) << time;
        EXPECT_EQ (rack.getChild (1)[Id::fxPresetName], "Vocals");
        EXPECT_EQ (other.monitorChain.getEffects().size(), 3u);
        EXPECT_NEAR (valueOf (other, 0, Id::Threshold), 0.25f, 1e-5f);
        EXPECT_EQ (valueOf (other, 1, Id::Bypass), 1.0f);
        EXPECT_NEAR (valueOf (other, 2, Id::Mix), 0.5f, 1e-5f);
    }
}

TEST_F (Project, leadsAutomationToTheSameParametersAgain)
{
    const auto add = [this] (int effectType) {
        rack.appendChild (FxTree::writeDefaultParameters (effectType, "fx0"), nullptr);
        load (processor);
    };

    const auto namesOf = [] (const VantorMirelAudioProcessor& owner) {
        juce::StringArray names;

        for (const auto* parameter : owner.getParameters())
            names.add (parameter->getName (100));

        return names;
    };

    // The second equaliser takes the place of a compressor that was there before the first one.
    add (EffectType::modernCompressor);
    add (EffectType::modernEq);
    rack.removeChild (0, nullptr);
    add (EffectType::modernEq);
    const auto expected = namesOf (processor);
    const auto state = save (processor);
    EXPECT_TRUE (expected[3].startsWith ("Monitor FX 2: Sel-vane 6: ")) << expected[3];

    // Also when the project is saved again before its effects have come.
    VantorMirelAudioProcessor reopened (makeParts()), copied (makeParts());
    reopened.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    const auto copy = save (reopened);
    load (reopened);
    EXPECT_EQ (namesOf (reopened), expected);

    copied.setStateInformation (copy.getData(), static_cast<int> (copy.getSize()));
    load (copied);
    EXPECT_EQ (namesOf (copied), expected);

    // An instance that has the same effects already goes back to them too.
    rack.moveChild (1, 0, nullptr);
    EXPECT_NE (namesOf (processor), expected);
    processor.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    load (processor);
    EXPECT_EQ (namesOf (processor), expected);
}

TEST_F (Project, holdsThePresetThatAnEffectHasLoadedByItself)
{
    rack.appendChild (FxTree::writeDefaultParameters (EffectType::modernCompressor, "fx0"), nullptr);
    load (processor);
    auto& plugin = processor.monitorChain.getEffects().front()->getPlugin();

    juce::MemoryBlock chunk;
    ASSERT_TRUE (juce::VSTPluginFormat::getChunkData (&plugin, chunk, false));
    const auto state = readStateChunk (chunk.getData(), chunk.getSize());
    state.getChildWithProperty ("id", "ParameterID_Threshold").setProperty ("value", -25.0, nullptr);
    state.getChildWithName ("Preset").setProperty ("name", "Drums", nullptr);
    juce::AudioProcessor::copyXmlToBinary (*state.createXml(), chunk);
    juce::VSTPluginFormat::setChunkData (&plugin, chunk.getData(), static_cast<int> (chunk.getSize()), false);

    EXPECT_TRUE (waitUntil ([this] { return rack.getChild (0)[Id::fxPresetName] == "Drums"; }));
    EXPECT_NEAR (rack.getChild (0).getChildWithName (Id::parameters).getChildWithName (Id::Threshold)[Id::value], 0.5, 1e-5);

    // Another instance that runs this rack loads a preset: the plug-in must not save the new values over "Drums".
    rack.getChild (0).getChildWithName (Id::parameters).getChildWithName (Id::Threshold).setProperty (Id::value, 0.25, nullptr);
    rack.getChild (0).setProperty (Id::fxPresetName, "Vocals", nullptr);
    load (processor);
    ASSERT_TRUE (juce::VSTPluginFormat::getChunkData (&plugin, chunk, false));
    EXPECT_EQ (readStateChunk (chunk.getData(), chunk.getSize()).getChildWithName ("Preset")["name"], "Vocals");
    EXPECT_EQ (rack.getChild (0)[Id::fxPresetName], "Vocals");
    EXPECT_NEAR (valueOf (processor, 0, Id::Threshold), 0.25f, 1e-5f);
}

TEST_F (Project, keepsTheTubeEqualisersSwitchedOffOrOn)
{
    for (const auto effectType : { EffectType::tubeProgramEq, EffectType::tubeMidRangeEq })
        rack.appendChild (FxTree::writeDefaultParameters (effectType, "fx" + juce::String (rack.getNumChildren())), nullptr);

    load (processor);
    processor.monitorChain.effectAtSlot (0)->getMappings().front().parameter.setValueNotifyingHost (1.0f);

    // An overload passes, also where the rules tie the parameter to the slot's bypass.
    auto second = rack.getChild (1);
    const EQBypassSideEffects rule (second, nullptr);
    second.setProperty (Id::bypassedDueToOverload, true, nullptr);
    load (processor);
    EXPECT_EQ (valueOf (processor, 1, Id::PowerOn), 1.0f);
    second.setProperty (Id::bypassedDueToOverload, false, nullptr);

    const auto state = save (processor);
    VantorMirelAudioProcessor other (makeParts());
    other.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    load (other);
    EXPECT_EQ (valueOf (other, 0, Id::PowerOn), 1.0f);
    EXPECT_EQ (valueOf (other, 1, Id::PowerOn), 0.0f);
}

TEST_F (Project, isNotChangedByLoading)
{
    struct Listener : juce::ValueTree::Listener
    {
        void valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property) override
        {
            ADD_FAILURE() << tree.getType().toString() << "." << property.toString() << " = " << tree[property].toString();
        }
    } listener;

    rack.addListener (&listener);

    for (const auto effectType : { EffectType::modernEq,
                                   EffectType::tubeProgramEq,
                                   EffectType::modernCompressor,
                                   EffectType::opticalCompressor,
                                   EffectType::tubeMidRangeEq,
                                   EffectType::channelStrip })
    {
        rack.appendChild (FxTree::writeDefaultParameters (effectType, "fx0"), nullptr);

        // Once more with values that the effect has to round, and with other styles and kinds of filters.
        const auto slot = FxTree::writeDefaultParameters (effectType, "fx1");

        for (auto parameter : slot.getChildWithName (Id::parameters))
            parameter.setProperty (Id::value, 0.6789, nullptr);

        rack.appendChild (slot, nullptr);
    }

    load (processor);
    rack.removeListener (&listener);

    // Each effect is found, and has whatever its slot lists.
    for (int i = 0; i < rack.getNumChildren(); ++i)
        for (const auto& parameter : rack.getChild (i).getChildWithName (Id::parameters))
            EXPECT_GE (valueOf (processor, i, parameter.getType()), 0.0f) << i << " " << parameter.getType().toString();
}

}
