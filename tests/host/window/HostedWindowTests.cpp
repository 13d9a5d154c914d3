/*
 * Opens the plug-in's editor over a real processor and checks which effect's window it shows as
 * slots are added, moved, deleted or replaced. A slot in the rack tree and an effect in the
 * processor's chain are separate things, and the tests supply both: add() makes the pair, while
 * play() supplies only the effect. Changes reach the editor through messages, so the checks pump
 * these and wait. Windows are told apart by their component id, and a count of openings shows
 * whether one was kept or made again.
 */
#include "glue/device/EffectTypes.h"
#include "glue/link/GlueClientImpl.h"
#include "glue/tree/Identifiers.h"
#include "host/loading/RackLoader.h"
#include "host/rack-view/VantorMirelAudioProcessorEditor.h"
#include "host/rack-view/slots/RackEditing.h"
#include "tests/host/support/TestEffect.h"
#include "tests/host/window/Controls.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

namespace Vantor::Mirel::Test
{

using Vantor::Test::deliverMessages;
using Vantor::Test::TestEffect;
using Vantor::Test::waitUntil;

/** An open window with the real loader. Nothing is installed: the test puts effects into the chain itself. */
class HostedWindows : public testing::Test
{
protected:
    static HostParts makeParts()
    {
        // The ports are set for the whole class, so this has to happen before the processor makes
        // its device link. It does, because makeParts() runs to produce the constructor's
        // argument.
        GlueClientImpl::setPorts ({ 0 });
        return { .makeEffectLoader = [] (auto& owner) { return std::make_unique<RackLoader> (owner, 1); },
                 .makeDeviceLink = [] (auto& owner) { return std::make_unique<VMRLStateMachine> (owner); } };
    }

    juce::ValueTree getRack (Rack rack = Rack::monitor) const { return processor.effectsChannel.getRack (rack); }

    /** The effect's window bears this id. */
    void play (int slotIndex, const char* id)
    {
        // Shared by the effect, which sets it on deletion, and its window, which checks it. A
        // window must be gone before the effect it belongs to.
        const auto wasDeleted = std::make_shared<bool>();

        const auto makeEditor = [this, id, wasDeleted] (auto& effect) {
            struct Window final : juce::AudioProcessorEditor
            {
                Window (juce::AudioProcessor& owner, std::shared_ptr<bool> flag) : AudioProcessorEditor (owner), isOwnerGone (flag) {}
                ~Window() override { EXPECT_FALSE (*isOwnerGone); }
                // Keeps the scale as the window's name, where a test can read it back.
                void setScaleFactor (float scale) override { setName (juce::String (scale)); }

                const std::shared_ptr<bool> isOwnerGone;
            };

            auto* window = new Window (effect, wasDeleted);
            window->setComponentID (id);
            ++numOpenings;
            return window;
        };

        const TestEffect::Options options { .wasDeleted = wasDeleted, .makeEditor = makeEditor };
        processor.monitorChain.insert (std::make_unique<TestEffect> (options), slotIndex, EffectType::modernCompressor);
    }

    void add (const char* id)
    {
        RackEditing::appendSlot (getRack(), EffectType::modernCompressor);
        // The index is that of the slot just appended, so the chain and the rack agree on where
        // the effect stands.
        play (getRack().getNumChildren() - 1, id);
    }

    bool comesToShow (const char* id)
    {
        // Handles pending changes first. Otherwise a window that is still shown from before the
        // change would satisfy the wait at once.
        deliverMessages();
        return waitUntil ([&] { return isShown (editor, id); });
    }

    bool comesToTell (const juce::String& text)
    {
        return waitUntil ([&] {
            const auto holders = findAllShown<PluginComponent> (editor);
            return ! holders.empty() && holders.front()->getDescription().startsWith (text);
        });
    }

    const Vantor::Test::TemporaryHome home;
    // Declared before the processor and the editor, as the windows' factories count here. The
    // editor comes last, so it goes before the processor it shows.
    int numOpenings = 0;
    VantorMirelAudioProcessor processor { makeParts() };
    VantorMirelAudioProcessorEditor editor { processor };
};

TEST_F (HostedWindows, keepTheShownEffectWhenAnotherIsDeletedOrMoved)
{
    for (const auto* id : { "A", "B", "C" })
        add (id);

    // No messages ran between the additions, so only the window of the last slot is opened, and
    // the count can be 1 below.
    EXPECT_TRUE (comesToShow ("C"));

    RackEditing::removeSlot (getRack().getChild (0));
    EXPECT_TRUE (comesToShow ("C"));
    // After the removal the rack is B, C, so child 1 is C. Moving it to the front must carry the
    // visible index along and keep the same window.
    RackEditing::moveSlot (getRack().getChild (1), 0);
    EXPECT_TRUE (comesToShow ("C"));
    EXPECT_EQ (numOpenings, 1);

    // This deletes the shown effect itself, and the one remaining takes its place.
    RackEditing::removeSlot (getRack().getChild (0));
    EXPECT_TRUE (comesToShow ("B"));
}

TEST_F (HostedWindows, stayOpenBetweenAAndB)
{
    for (const auto* id : { "A", "B", "C" })
        add (id);

    // Set before any messages are delivered, so C's window is not opened and the count covers A
    // alone.
    getRack().setProperty (Id::visibleIdx, 0, nullptr);
    EXPECT_TRUE (comesToShow ("A"));

    for (const auto isA : { false, true, false })
    {
        getRack().setProperty (Id::ABStateIsA, isA, nullptr);
        EXPECT_TRUE (comesToShow ("A"));
    }

    EXPECT_EQ (numOpenings, 1);
}

TEST_F (HostedWindows, belongToTheEffectThatPlays)
{
    // A slot without an effect in the chain: the view explains why in place of a window.
    RackEditing::appendSlot (getRack(), EffectType::modernCompressor);
    EXPECT_TRUE (comesToTell ("Brannic is not installed"));

    play (0, "old");
    EXPECT_TRUE (comesToShow ("old"));
    play (0, "new");
    EXPECT_TRUE (comesToShow ("new"));
    EXPECT_FALSE (isShown (editor, "old"));

    editor.setScaleFactor (1.5f);
    // The window keeps its size in the editor's own coordinates at a scale of 1.5, and the scale
    // is passed on to the effect's editor.
    EXPECT_EQ (findShown (editor, "new").getBounds(), juce::Rectangle<int> (770, 468));
    EXPECT_EQ (findShown (editor, "new").getName(), "1.5");
}

TEST_F (HostedWindows, nameTheEffectThatIsMissing)
{
    // No effect has type 99, so there is no name to give and the message stays general.
    getRack().appendChild ({ "fx0", { { Id::pluginType, 99 } } }, nullptr);
    EXPECT_TRUE (comesToTell ("This plug-in failed to load."));

    RackEditing::appendSlot (getRack (Rack::print), EffectType::modernCompressor);
    ASSERT_TRUE (waitUntil ([this] { return ! processor.getEffectLoader().isLoading(); }));
    deliverMessages();

    // A ValueTree is a handle to shared data, so setting the property on this copy changes the
    // processor's own tree.
    juce::ValueTree (processor.getAppTree()).setProperty (Id::visibleTab, HostModel::printTab, nullptr);
    EXPECT_TRUE (comesToTell ("BrannicPrint is not installed"));
}

}
