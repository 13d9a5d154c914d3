#include "glue/device/EffectTypes.h"
#include "glue/device/GlueAliasTable.h"
#include "glue/rules/racks/ABSideEffect.h"
#include "glue/tree/Identifiers.h"
#include "host/loading/RackLoader.h"
#include "host/processor/FxCatalogue.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "platform/Folders.h"
#include "tests/host/support/TestEffect.h"
#include "tests/support/MessagePump.h"
#include "tests/support/TemporaryHome.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>
#include <thread>

namespace Vantor::Mirel::Test
{

using Vantor::Test::deliverMessages;
using Vantor::Test::TestEffect;
using Vantor::Test::waitUntil;

/** A VantorMirel for which the modern effects and their print builds are installed, all of them as TestEffects with a bypass,
    and an optical compressor that doesn't start. The test hears the parameters as a DAW does.
*/
class RackLoading : public testing::Test, private juce::AudioProcessorListener
{
protected:
    RackLoading()
    {
        juce::KnownPluginList list;

        for (const auto effectType : { EffectType::modernEq,
                                       EffectType::modernCompressor,
                                       EffectType::opticalCompressor,
                                       EffectType::modernEqPrint,
                                       EffectType::modernCompressorPrint })
        {
            const auto& entry = *FxCatalogue::find (effectType);
            juce::PluginDescription description;
            description.name = description.descriptiveName = entry.displayName;
            description.pluginFormatName = "VST";
            description.fileOrIdentifier = Platform::pluginFolder().getChildFile ("VST").getChildFile (entry.library + juce::String (".so")).getFullPathName();
            description.uniqueId = static_cast<int> (juce::ByteOrder::bigEndianInt (entry.pluginCode));
            list.addType (description);
        }

        EXPECT_TRUE (Platform::pluginListFile().getParentDirectory().createDirectory());
        EXPECT_TRUE (list.createXml()->writeTo (Platform::pluginListFile()));

        makeProcessor();
    }

    void makeProcessor (int pauseMs = 1)
    {
        HostParts parts;
        parts.makeEffectLoader = [this, pauseMs] (auto& owner) {
            return std::make_unique<RackLoader> (owner, pauseMs, [this] (const auto& description, double, int) { return create (description); });
        };
        processor = std::make_unique<VantorMirelAudioProcessor> (parts);
        processor->addListener (this);
    }

    ~RackLoading() override { processor->removeListener (this); }

    std::unique_ptr<juce::AudioPluginInstance> create (const juce::PluginDescription& description)
    {
        if (onCreation != nullptr)
            onCreation();

        if (description.name == "Vell-5C")
            return nullptr;

        TestEffect::Options options;
        options.furtherParameters = { "Bypass" };
        return std::make_unique<TestEffect> (options);
    }

    static juce::ValueTree makeSlot (int effectType, double multiply = 0.5, bool isBypassed = false)
    {
        return { "fx0",
                 { { Id::pluginType, effectType }, { Id::bypassed, isBypassed } },
                 { { Id::parameters, {}, { { "Multiply", { { Id::value, multiply } } }, { Id::Bypass, { { Id::value, isBypassed ? 1.0 : 0.0 } } } } } } };
    }

    juce::ValueTree rack (Rack which = Rack::monitor) const { return processor->effectsChannel.getRack (which); }
    static juce::ValueTree parameter (const juce::ValueTree& slot, int index = 0) { return slot.getChildWithName (Id::parameters).getChild (index); }

    void load()
    {
        EXPECT_TRUE (waitUntil ([this] { return ! processor->getEffectLoader().isLoading(); }));
    }

    juce::ValueTree load (const juce::ValueTree& slot)
    {
        rack().appendChild (slot, nullptr);
        load();
        return slot;
    }

    /** The DAW has been told the values of the effect when this returns, and the test has forgotten that. */
    juce::ValueTree loadAndSettle (const juce::ValueTree& slot)
    {
        load (slot);
        EXPECT_TRUE (waitUntil ([this] { return ! heard.empty(); }));
        heard.clear();
        return slot;
    }

    juce::AudioProcessorParameter& proxy (int index) const { return *processor->getParameters()[2 + index]; }

    juce::MemoryBlock save() const
    {
        juce::MemoryBlock state;
        processor->getStateInformation (state);
        return state;
    }

    juce::ValueTree getSavedRack() const
    {
        const auto state = save();
        const auto project = juce::ValueTree::readFromData (state.getData(), state.getSize());
        return project.getChildWithName (Id::FX).getChildWithName (Id::monitorFx);
    }

    /** Puts a new instance in the place of this one. Its effects are not loaded yet. */
    void reopen (const juce::MemoryBlock& state)
    {
        makeProcessor();
        heard.clear();
        processor->setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    }

    juce::AudioProcessorParameter& effectParameter (int index = 0) const
    {
        return processor->monitorChain.getEffects().front()->getMappings()[static_cast<std::size_t> (index)].parameter;
    }

    /** What the chain has to hold for a rack: 0 for slots without an effect. */
    static std::vector<int> expectedTypes (const juce::ValueTree& tree, Rack which)
    {
        std::vector<int> types;

        for (const auto& slot : tree)
        {
            const int type = slot[Id::pluginType];
            const auto isInstalled = type == EffectType::modernEq || type == EffectType::modernCompressor;
            types.push_back (! isInstalled ? 0 : which == Rack::print ? FxCatalogue::printVariantOf (type)
                                                                      : type);
        }

        return types;
    }

    std::vector<int> loadedTypes (Rack which) const
    {
        std::vector<int> types;

        for (int i = 0; i < rack (which).getNumChildren(); ++i)
        {
            const auto* effect = processor->getChain (which).effectAtSlot (i);
            types.push_back (effect != nullptr ? effect->effectType : 0);
        }

        return types;
    }

    const Vantor::Test::TemporaryHome home;
    std::function<void()> onCreation;
    std::unique_ptr<VantorMirelAudioProcessor> processor;
    std::vector<juce::String> heard;

private:
    void audioProcessorParameterChanged (juce::AudioProcessor*, int index, float value) override
    {
        heard.push_back (juce::String (index) + "=" + juce::String (value));
    }
    void audioProcessorParameterChangeGestureBegin (juce::AudioProcessor*, int index) override { heard.push_back ("hold " + juce::String (index)); }
    void audioProcessorParameterChangeGestureEnd (juce::AudioProcessor*, int index) override { heard.push_back ("release " + juce::String (index)); }
    void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails&) override {}
};

TEST_F (RackLoading, followsRacksThroughAnyChanges)
{
    // Not installed, refusing to start, unknown and empty ones among them.
    const int types[] = { EffectType::modernEq,
                          EffectType::modernCompressor,
                          EffectType::modernEq,
                          EffectType::modernCompressor,
                          EffectType::channelStrip,
                          EffectType::opticalCompressor, 11, -7, 0 };
    juce::Random random (17);
    const auto anyType = [&] { return types[random.nextInt (static_cast<int> (std::size (types)))]; };

    for (int step = 0; step < 600; ++step)
    {
        const auto which = random.nextBool() ? Rack::monitor : Rack::print;
        auto tree = rack (which);
        const auto size = tree.getNumChildren();

        switch (random.nextInt (8))
        {
            case 0:
            case 1:
                tree.addChild (makeSlot (anyType()), random.nextInt (size + 1), nullptr);
                break;
            case 2:
                tree.removeChild (random.nextInt (size + 1), nullptr);
                break;
            case 3:
                tree.moveChild (random.nextInt (size + 1), random.nextInt (size + 1), nullptr);
                break;
            case 4:
                if (auto slot = tree.getChild (random.nextInt (size + 1)); slot.isValid())
                    slot.setProperty (Id::pluginType, anyType(), nullptr);
                break;
            case 5:
                if (random.nextInt (4) == 0)
                    tree.copyPropertiesAndChildrenFrom (tree.createCopy(), nullptr);
                break;
            default:
                deliverMessages();
        }

        if (step % 50 != 49)
            continue;

        load();

        for (const auto checked : { Rack::monitor, Rack::print })
            ASSERT_EQ (loadedTypes (checked), expectedTypes (rack (checked), checked)) << step;
    }
}

TEST_F (RackLoading, putsAFinishedEffectWhereItsSlotStandsThen)
{
    for (const auto& change : std::vector<std::function<void()>> {
             [this] { rack().moveChild (0, 1, nullptr); },
             [this] { rack().removeChild (0, nullptr); },
             [this] { rack().getChild (0).setProperty (Id::pluginType, EffectType::modernCompressor, nullptr); },
             [this] { processor->getEffectLoader().clearAllEffects (true); } })
    {
        rack().removeAllChildren (nullptr);
        rack().appendChild (makeSlot (EffectType::modernEq), nullptr);
        rack().appendChild (makeSlot (EffectType::modernCompressor), nullptr);
        onCreation = [&] { std::exchange (onCreation, nullptr); change(); };
        load();
        EXPECT_EQ (loadedTypes (Rack::monitor), expectedTypes (rack(), Rack::monitor));
        EXPECT_EQ (processor->monitorChain.getEffects().size(), static_cast<std::size_t> (rack().getNumChildren()));
    }
}

TEST_F (RackLoading, exchangesAWholeRackWithoutPauses)
{
    constexpr int longerThanTheTestWaits = 60000;
    makeProcessor (longerThanTheTestWaits);

    rack().appendChild (makeSlot (EffectType::modernEq, 0.5), nullptr);
    processor->getEffectLoader().finishLoading();

    {
        const juce::ScopedValueSetter<bool> silence (processor->suppressTreeCallbacks, true);
        rack().removeAllChildren (nullptr);
        rack().appendChild (makeSlot (EffectType::modernEq, 0.9), nullptr);
        rack().appendChild (makeSlot (EffectType::modernCompressor), nullptr);
    }

    processor->getEffectLoader().loadRacks();
    load();
    EXPECT_EQ (loadedTypes (Rack::monitor), expectedTypes (rack(), Rack::monitor));
}

TEST_F (RackLoading, tellsWhenItHasFinished)
{
    struct Listener : juce::ChangeListener
    {
        void changeListenerCallback (juce::ChangeBroadcaster*) override { ++numCalls; }
        int numCalls = 0;
    } window;

    processor->addChangeListener (&window);
    processor->setFxInstancesDisabledState (0);
    auto channel = processor->effectsChannel.getOwn();
    channel.setProperty (Id::inTransition, true, nullptr);

    load (makeSlot (EffectType::opticalCompressor));
    deliverMessages();
    EXPECT_EQ (window.numCalls, 1);
    EXPECT_EQ (static_cast<int> (processor->getAppTree()[Id::fxInstancesDisabledState]), 1);

    rack().appendChild (makeSlot (EffectType::modernEq), nullptr);
    processor->getEffectLoader().clearAllEffects (false);
    EXPECT_FALSE (processor->getEffectLoader().isLoading());
    EXPECT_FALSE (channel[Id::inTransition]);
    EXPECT_EQ (rack().getNumChildren(), 2);

    processor->getEffectLoader().loadRacks();
    load();
    EXPECT_EQ (loadedTypes (Rack::monitor), (std::vector { 0, static_cast<int> (EffectType::modernEq) }));
    processor->removeChangeListener (&window);
}

TEST_F (RackLoading, showsTheEffectBeforeARemovedOne)
{
    for (int i = 0; i < 3; ++i)
        rack().appendChild (makeSlot (0), nullptr);

    const auto removeAndShow = [this] (int index) {
        rack().removeChild (index, nullptr);
        return static_cast<int> (rack()[Id::visibleIdx]);
    };

    rack().setProperty (Id::visibleIdx, 1, nullptr);
    EXPECT_EQ (removeAndShow (2), 1);
    EXPECT_EQ (removeAndShow (0), 0);
    EXPECT_EQ (removeAndShow (0), -1);
}

TEST_F (RackLoading, followsOnlyTheChannelInForce)
{
    juce::ValueTree root { "root", {}, { { Id::FX, {}, { { Id::monitorFx, {} }, { Id::printFx, {} } } } } };
    root.appendChild (processor->getAppTree(), nullptr);
    ASSERT_TRUE (waitUntil ([&] { return processor->getRootTree() == root; }));

    load (makeSlot (EffectType::modernEq));
    processor->effectsChannel.getOwn().setProperty (Id::alias, getSharedTreeRegistry().registerSharedTree (root.getChild (0)), nullptr);
    processor->getEffectLoader().clearAllEffects (true);
    EXPECT_EQ (processor->effectsChannel.getOwn().getChildWithName (Id::monitorFx).getNumChildren(), 0);

    processor->effectsChannel.getOwn().getChildWithName (Id::monitorFx).appendChild (makeSlot (EffectType::modernEq), nullptr);
    load();
    EXPECT_TRUE (processor->monitorChain.getEffects().empty());

    load (makeSlot (EffectType::modernCompressor));
    EXPECT_EQ (loadedTypes (Rack::monitor), std::vector { static_cast<int> (EffectType::modernCompressor) });
}

/** This test only takes effect when it is run again in a program that is named like the control application. */
TEST_F (RackLoading, followsTheWidthOfItsMixerChannel)
{
    const juce::ValueTree channels { Id::channels, {}, { { "channel0", { { Id::index, 0 } } }, { "channel1", { { Id::index, 1 } } } } };
    const juce::ValueTree input { "hwin1", { { Id::index, 1 } }, { { Id::FX, {}, { juce::ValueTree (Id::monitorFx) } } } };
    juce::ValueTree root { "root", {}, { { "device", {}, { { Id::hwin, {}, { input } }, { Id::mixers, {}, { { Id::mixer0, {}, { channels } } } } } } } };
    root.appendChild (processor->getAppTree(), nullptr);
    ASSERT_TRUE (waitUntil ([&] { return processor->getRootTree() == root; }));
    processor->effectsChannel.getOwn().setProperty (Id::alias, getSharedTreeRegistry().registerSharedTree (input.getChild (0)), nullptr);
    processor->setRateAndBufferSizeDetails (48000.0, 1);
    processor->prepareToPlay (48000.0, 1);

    const auto hearSecondChannel = [this] {
        juce::AudioBuffer<float> buffer (2, 1);
        juce::MidiBuffer midi;
        buffer.setSample (1, 0, 0.5f);
        processor->processBlock (buffer, midi);
        return buffer.getSample (1, 0);
    };

    channels.getChild (0).setProperty (Id::isStereo, false, nullptr);
    EXPECT_EQ (hearSecondChannel(), 0.5f);
    channels.getChild (1).setProperty (Id::isStereo, false, nullptr);
    EXPECT_EQ (hearSecondChannel(), processor->isInControlApplication ? 0.0f : 0.5f);
    channels.getChild (1).setProperty (Id::isStereo, true, nullptr);
    EXPECT_EQ (hearSecondChannel(), 0.5f);
}

TEST_F (RackLoading, keepsEffectsThatAnotherRackHoldsToo)
{
    load (makeSlot (EffectType::modernEq));
    load (makeSlot (EffectType::modernCompressor));
    const auto *first = processor->monitorChain.effectAtSlot (0), *last = processor->monitorChain.effectAtSlot (1);

    {
        const juce::ScopedValueSetter<bool> silence (processor->suppressTreeCallbacks, true);
        rack().removeAllChildren (nullptr);

        for (const auto effectType : { EffectType::modernEq, EffectType::modernEq, EffectType::modernCompressor })
            rack().appendChild (makeSlot (effectType), nullptr);
    }

    processor->getEffectLoader().loadRacks();
    EXPECT_EQ (processor->monitorChain.effectAtSlot (0), first);
    EXPECT_EQ (processor->monitorChain.effectAtSlot (2), last);
    load();
    EXPECT_EQ (loadedTypes (Rack::monitor), expectedTypes (rack(), Rack::monitor));

    parameter (rack().getChild (0)).setProperty (Id::value, 0.25, nullptr);
    EXPECT_EQ (effectParameter().getValue(), 0.25f);
}

TEST_F (RackLoading, keepsEffectsThatBothVersionsHold)
{
    const ABSideEffect rule (rack(), nullptr);
    load (makeSlot (EffectType::modernEq, 0.25));
    const auto* shared = processor->monitorChain.effectAtSlot (0);

    rack().setProperty (Id::ABStateIsA, false, nullptr);
    parameter (rack().getChild (0)).setProperty (Id::value, 0.75, nullptr);
    load (makeSlot (EffectType::modernCompressor));
    rack().setProperty (Id::visibleIdx, 1, nullptr);

    rack().setProperty (Id::ABStateIsA, true, nullptr);
    ASSERT_EQ (processor->monitorChain.getEffects().size(), 1u);
    EXPECT_EQ (processor->monitorChain.effectAtSlot (0), shared);
    EXPECT_EQ (proxy (0).getValue(), 0.25f);
    EXPECT_EQ (static_cast<int> (rack()[Id::visibleIdx]), 0);

    // An effect that gets other values is exchanged if the old sound must play on. Its proxies stay.
    rack().setProperty (Id::ABStateIsA, false, nullptr);
    EXPECT_TRUE (processor->monitorChain.getEffects().empty());
    EXPECT_EQ (proxy (0).getValue(), 0.75f);
    EXPECT_THAT (heard, testing::Contains ("2=0.75"));
    proxy (0).setValue (0.5f);
    load();
    EXPECT_EQ (loadedTypes (Rack::monitor), expectedTypes (rack(), Rack::monitor));
    EXPECT_EQ (effectParameter().getValue(), 0.5f);
}

//==============================================================================
TEST_F (RackLoading, givesAnEffectWhatItsSlotHolds)
{
    const auto slot = load (makeSlot (EffectType::modernEq, 0.25, true));
    EXPECT_EQ (effectParameter (0).getValue(), 0.25f);
    EXPECT_EQ (effectParameter (2).getValue(), 1.0f);

    parameter (slot).setProperty (Id::value, 0.75, nullptr);
    EXPECT_EQ (effectParameter (0).getValue(), 0.75f);

    // The control application can put others in their place.
    slot.getChild (0).getParent().removeChild (0, nullptr);
    juce::ValueTree (slot).appendChild ({ Id::parameters, {}, { { "Multiply", { { Id::value, 0.125 } } }, { "Add", {} } } }, nullptr);
    EXPECT_EQ (effectParameter (0).getValue(), 0.125f);
    EXPECT_EQ (static_cast<double> (parameter (slot, 1)[Id::value]), 0.0);
    parameter (slot).setProperty (Id::value, 0.5, nullptr);
    EXPECT_EQ (effectParameter (0).getValue(), 0.5f);
}

TEST_F (RackLoading, carriesAnEffectsOwnChangesToSlotAndWorkstation)
{
    const auto slot = loadAndSettle (makeSlot (EffectType::modernEq));

    // An effect has a thread of its own for its window.
    std::thread ([this] {
        effectParameter (0).beginChangeGesture();
        effectParameter (0).setValueNotifyingHost (0.75f);
        effectParameter (0).setValueNotifyingHost (0.25f);
        effectParameter (0).endChangeGesture();
        effectParameter (1).setValueNotifyingHost (1.0f); // is not listed by the slot
    }).join();

    // A DAW may hold a lock while it saves, and need the same one to be told.
    EXPECT_EQ (static_cast<double> (parameter (getSavedRack().getChild (0))[Id::value]), 0.25);
    EXPECT_THAT (heard, testing::IsEmpty());

    ASSERT_TRUE (waitUntil ([&] { return heard.size() >= 4; }));
    EXPECT_THAT (heard, testing::ElementsAre ("hold 2", "2=0.25", "release 2", "3=1"));
    EXPECT_EQ (static_cast<double> (parameter (slot)[Id::value]), 0.25);
    EXPECT_EQ (slot.getChild (0).getNumChildren(), 2);

    // A control that is held when its effect is removed is let go.
    heard.clear();
    effectParameter (0).beginChangeGesture();
    ASSERT_TRUE (waitUntil ([&] { return ! heard.empty(); }));
    rack().removeAllChildren (nullptr);
    EXPECT_THAT (heard, testing::ElementsAre ("hold 2", "release 2"));
}

TEST_F (RackLoading, carriesAutomationToTheSlotAndNeverBack)
{
    const auto slot = loadAndSettle (makeSlot (EffectType::modernEq));
    auto& automated = *processor->getParameters()[2];

    // The DAW is one step further when the slot hears of the last.
    struct NextStep : juce::ValueTree::Listener
    {
        explicit NextStep (juce::AudioProcessorParameter& parameterToSet) : target (parameterToSet) {}
        void valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier&) override
        {
            target.setValue (juce::jmin (1.0f, static_cast<float> (tree[Id::value]) + 0.25f));
        }
        juce::AudioProcessorParameter& target;
    } workstation (automated);

    const PriorityListenerRegistration registration (workstation, slot.getChild (0), 1);
    automated.setValue (0.0f);
    EXPECT_TRUE (waitUntil ([&] { return static_cast<double> (parameter (slot)[Id::value]) == 1.0; }));
    EXPECT_EQ (effectParameter().getValue(), 1.0f);
    EXPECT_TRUE (heard.empty());
}

TEST_F (RackLoading, keepsTheBypassOfSlotAndEffectAlike)
{
    auto slot = load (makeSlot (EffectType::modernEq));

    slot.setProperty (Id::bypassed, true, nullptr);
    EXPECT_EQ (effectParameter (2).getValue(), 1.0f);
    EXPECT_EQ (static_cast<double> (parameter (slot, 1)[Id::value]), 1.0);

    effectParameter (2).setValueNotifyingHost (0.0f);
    EXPECT_TRUE (waitUntil ([&] { return slot[Id::bypassed].equalsWithSameType (false); }));
    EXPECT_EQ (static_cast<double> (parameter (slot, 1)[Id::value]), 0.0);

    // An overload doesn't change what the user wants.
    slot.setProperty (Id::bypassedDueToOverload, true, nullptr);
    EXPECT_EQ (effectParameter (2).getValue(), 1.0f);
    EXPECT_FALSE (slot[Id::bypassed]);
    EXPECT_EQ (static_cast<double> (parameter (slot, 1)[Id::value]), 0.0);
}

//==============================================================================
TEST_F (RackLoading, tellsTheDawOfEveryValueThatItDoesNotKnow)
{
    const auto comes = [this] (const char* report) {
        EXPECT_TRUE (waitUntil ([this] { return ! heard.empty(); })) << report;
        EXPECT_THAT (std::exchange (heard, {}), testing::ElementsAre (report)) << "without a gesture";
    };

    const auto slot = load (makeSlot (EffectType::modernEq, 0.25));
    comes ("2=0.25");

    parameter (slot).setProperty (Id::value, 0.75, nullptr);
    comes ("2=0.75");

    rack().removeAllChildren (nullptr);
    load (makeSlot (EffectType::modernCompressor, 0.0));
    comes ("2=0");
}

TEST_F (RackLoading, answersWithTheSavedValuesBeforeTheEffectsAreThere)
{
    loadAndSettle (makeSlot (EffectType::modernEq, 0.25));
    proxy (1).setValue (0.5f); // is not listed by the slot
    const auto state = save();

    // From another thread, while the message thread does nothing: over an effect that plays, and in a new instance.
    proxy (0).setValue (1.0f);

    for (int time = 0; time < 2; ++time)
    {
        std::thread ([&] { processor->setStateInformation (state.getData(), static_cast<int> (state.getSize())); }).join();
        EXPECT_EQ (proxy (0).getValue(), 0.25f);
        EXPECT_EQ (proxy (1).getValue(), 0.5f);

        deliverMessages();
        load();
        EXPECT_EQ (effectParameter (0).getValue(), 0.25f);
        EXPECT_EQ (effectParameter (1).getValue(), 0.5f);
        EXPECT_FALSE (waitUntil ([this] { return ! heard.empty(); }, 250)) << "opening a project is no edit";
        makeProcessor();
    }

    // What the DAW sets meanwhile is the effect's when it comes, even if that is only at the next opening.
    reopen (state);
    proxy (0).setValue (0.75f);
    reopen (save());
    load();
    EXPECT_EQ (effectParameter (0).getValue(), 0.75f);
    EXPECT_EQ (static_cast<double> (parameter (getSavedRack().getChild (0))[Id::value]), 0.75);
}

TEST_F (RackLoading, keepsEachLaneOnItsKnobWhateverHappensBeforeTheEffectsAreLoaded)
{
    // The proxies stand in the opposite order of the slots.
    load (makeSlot (EffectType::modernCompressor));
    load (makeSlot (EffectType::modernEq));
    rack().moveChild (1, 0, nullptr);
    const auto state = save();

    const auto exchange = [this] (std::vector<int> types) {
        {
            const juce::ScopedValueSetter<bool> silence (processor->suppressTreeCallbacks, true);
            rack().removeAllChildren (nullptr);

            for (const auto type : types)
                rack().appendChild (makeSlot (type), nullptr);
        }

        processor->getEffectLoader().loadRacks();
    };

    const struct
    {
        std::function<void()> change;
        const char *first, *fourth; // proxy
    } rows[] = {
        { .change = [this] { rack().removeChild (0, nullptr); }, .first = "1: Brannic", .fourth = "parameterName3" },
        { .change = [this] { rack().moveChild (0, 1, nullptr); }, .first = "1: Brannic", .fourth = "2: Sel-vane" },
        { .change = [&] { exchange ({ EffectType::modernEq, EffectType::modernCompressor }); }, .first = "2: Brannic", .fourth = "1: Sel-vane" },
        { .change = [&] { exchange ({ EffectType::none, EffectType::modernEq }); }, .first = "parameterName0", .fourth = "2: Sel-vane" },
    };

    for (const auto& row : rows)
    {
        reopen (state);
        row.change();

        for (int opening = 0; opening < 2; ++opening)
        {
            load();
            EXPECT_TRUE (proxy (0).getName (100).contains (row.first)) << proxy (0).getName (100);
            EXPECT_TRUE (proxy (3).getName (100).contains (row.fourth)) << proxy (3).getName (100);
            reopen (save());
        }
    }

    // An effect that doesn't start keeps its lanes until its slot goes.
    auto project = juce::ValueTree::readFromData (state.getData(), state.getSize());

    for (auto node : { project.getChildWithName (Id::FX).getChildWithName (Id::monitorFx).getChild (1),
                       project.getChildWithName ("parameterProxies").getChild (1) })
        node.setProperty (Id::pluginType, EffectType::opticalCompressor, nullptr);

    juce::MemoryOutputStream stream;
    project.writeToStream (stream);
    reopen (stream.getMemoryBlock());
    load();
    reopen (save());
    load (makeSlot (EffectType::modernCompressor));
    EXPECT_EQ (proxy (0).getName (100), "parameterName0");

    rack().removeChild (1, nullptr);
    load (makeSlot (EffectType::modernCompressor));
    EXPECT_EQ (proxy (0).getName (100), "Monitor FX 3: Brannic: Mul-tiply");
}

TEST_F (RackLoading, savesWhatIsHeard)
{
    const auto notANumber = std::numeric_limits<double>::quiet_NaN();
    const auto node = [this] { return parameter (rack().getChild (0)); };
    const auto remove = [] (const juce::ValueTree& tree) { tree.getParent().removeChild (tree, nullptr); };

    const auto replace = [&] (const juce::ValueTree& old, const juce::ValueTree& replacement) {
        auto parent = old.getParent();
        remove (old);
        parent.addChild (replacement, 0, nullptr);
    };

    const struct
    {
        const char* name;
        std::function<void()> change;
        float expected;
    } rows[] = {
        { .name = "the DAW's last change", .change = [this] { proxy (0).setValue (0.25f); }, .expected = 0.25f },
        { .name = "the effect's last change", .change = [this] { effectParameter().setValueNotifyingHost (0.25f); }, .expected = 0.25f },
        { .name = "no number from the DAW", .change = [&] { proxy (0).setValue (static_cast<float> (notANumber)); }, .expected = 0.5f },
        { .name = "no number in the node", .change = [&] { node().setProperty (Id::value, notANumber, nullptr); }, .expected = 0.5f },
        { .name = "a deleted value", .change = [&] { node().removeProperty (Id::value, nullptr); }, .expected = 0.5f },
        { .name = "a replaced node", .change = [&] { replace (node(), { "Multiply", { { Id::value, 0.25 } } }); }, .expected = 0.25f },
        { .name = "a deleted rack", .change = [&] { remove (rack()); }, .expected = 0.5f },
        { .name = "a deleted channel", .change = [&] { remove (rack().getParent()); }, .expected = 0.5f },
        { .name = "a replaced rack",
          .change = [&] { replace (rack(), { Id::monitorFx, {}, { makeSlot (EffectType::modernEq, 0.25) } }); },
          .expected = 0.25f },
    };

    for (const auto& row : rows)
    {
        makeProcessor();
        load (makeSlot (EffectType::modernEq, 0.5));
        processor->setInputTrim (-5.0f);
        rack().setProperty (Id::inputTrim, notANumber, nullptr);
        row.change();

        const auto saved = getSavedRack();
        EXPECT_EQ (static_cast<float> (parameter (saved.getChild (0))[Id::value]), row.expected) << row.name;
        EXPECT_EQ (effectParameter().getValue(), row.expected) << row.name;
        EXPECT_NEAR (saved[Id::inputTrim], processor->getParameters()[0]->getValue() * 30.0 - 20.0, 1e-4) << row.name;
    }
}

}
