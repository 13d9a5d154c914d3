/*
 * Checks which effect window the editor shows while slots are added, moved, removed, or left
 * without an effect. Slots are made in the rack's tree, and effects that the test builds are put
 * into the processor's chain beside them, each with a small window that can be found by its id.
 * The loader works in its own time, so the tests poll for the outcome. The last test uses neither
 * processor nor editor: it puts real windows on the desktop and checks that a misplaced one is
 * moved back.
 */
#include "glue/device/EffectTypes.h"
#include "glue/link/GlueClientImpl.h"
#include "glue/tree/Identifiers.h"
#include "host/loading/RackLoader.h"
#include "host/rack-view/VantorMirelAudioProcessorEditor.h"
#include "host/rack-view/slots/RackEditing.h"
#include "platform/SystemWindows.h"
#include "tests/host/support/Controls.h"
#include "tests/host/support/TestEffect.h"
#include "tests/support/TemporaryHome.h"
#include "tools/plugin-host/EditorWindow.h"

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
    // Static because it runs while the members are still being built. The ports are set here,
    // before the processor can make its device link from these parts.
    static HostParts makeParts()
    {
        GlueClientImpl::setPorts ({ 0 });
        return { .makeEffectLoader = [] (auto& owner) { return std::make_unique<RackLoader> (owner, 1); },
                 .makeDeviceLink = [] (auto& owner) { return std::make_unique<VMRLStateMachine> (owner); } };
    }

    juce::ValueTree getRack (Rack rack = Rack::monitor) const { return processor.effectsChannel.getRack (rack); }

    /** The effect's window bears this id. */
    void play (int slotIndex, const char* id)
    {
        // Shared by the effect, which reports its deletion through it, and by its window, since
        // both live on after play returns.
        const auto wasDeleted = std::make_shared<bool>();

        const auto makeEditor = [this, id, wasDeleted] (auto& effect) {
            struct Window final : juce::AudioProcessorEditor
            {
                Window (juce::AudioProcessor& owner, std::shared_ptr<bool> flag) : AudioProcessorEditor (owner), isOwnerGone (flag) {}
                // Fails the test when the effect is gone before its window.
                ~Window() override { EXPECT_FALSE (*isOwnerGone); }
                // Keeps the scale in the window's name, where a test can read it.
                void setScaleFactor (float scale) override { setName (juce::String (scale)); }

                const std::shared_ptr<bool> isOwnerGone;
            };

            // Handed over as a raw pointer, and whoever asked for the editor has to delete it.
            auto* window = new Window (effect, wasDeleted);
            window->setComponentID (id);
            ++numOpenings;
            return window;
        };

        const TestEffect::Options options { .wasDeleted = wasDeleted, .makeEditor = makeEditor };
        processor.monitorChain.insert (std::make_unique<TestEffect> (options), slotIndex, EffectType::modernCompressor);
    }

    // The slot comes first, and the effect then goes to the index of this last slot, so that chain
    // and tree match.
    void add (const char* id)
    {
        RackEditing::appendSlot (getRack(), EffectType::modernCompressor);
        play (getRack().getNumChildren() - 1, id);
    }

    bool comesToShow (const char* id)
    {
        // Without this, the wait could succeed on the window from before a change that has not
        // been handled yet.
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
    // Counts the windows made, so it shows whether one was kept or closed and opened again.
    int numOpenings = 0;
    VantorMirelAudioProcessor processor { makeParts() };
    // Declared after the processor and so destroyed before it, which closes the windows while
    // their effects still exist.
    VantorMirelAudioProcessorEditor editor { processor };
};

// C is shown as the slot added last. It moves from index 2 to 1 when A goes and then to 0, and its
// window has to stay the same one throughout. When C itself is removed, B takes over.
TEST_F (HostedWindows, keepTheShownEffectWhenAnotherIsDeletedOrMoved)
{
    for (const auto* id : { "A", "B", "C" })
        add (id);

    EXPECT_TRUE (comesToShow ("C"));

    RackEditing::removeSlot (getRack().getChild (0));
    EXPECT_TRUE (comesToShow ("C"));
    RackEditing::moveSlot (getRack().getChild (1), 0);
    EXPECT_TRUE (comesToShow ("C"));
    EXPECT_EQ (numOpenings, 1);

    RackEditing::removeSlot (getRack().getChild (0));
    EXPECT_TRUE (comesToShow ("B"));
}

TEST_F (HostedWindows, stayOpenBetweenAAndB)
{
    for (const auto* id : { "A", "B", "C" })
        add (id);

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
    RackEditing::appendSlot (getRack(), EffectType::modernCompressor);
    EXPECT_TRUE (comesToTell ("Brannic is not installed"));

    // The slot in the tree stays the same while its effect changes, so the window has to follow
    // the effect and not the slot.
    play (0, "old");
    EXPECT_TRUE (comesToShow ("old"));
    play (0, "new");
    EXPECT_TRUE (comesToShow ("new"));
    EXPECT_FALSE (isShown (editor, "old"));

    editor.setScaleFactor (1.5f);
    EXPECT_EQ (findShown (editor, "new").getBounds(), juce::Rectangle<int> (770, 468));
    EXPECT_EQ (findShown (editor, "new").getName(), "1.5");
}

TEST_F (HostedWindows, nameTheEffectThatIsMissing)
{
    // A type that no effect has, so there is no name to tell and the general text appears.
    getRack().appendChild ({ "fx0", { { Id::pluginType, 99 } } }, nullptr);
    EXPECT_TRUE (comesToTell ("This plug-in failed to load."));

    RackEditing::appendSlot (getRack (Rack::print), EffectType::modernCompressor);
    // Waits for the loader to finish with the print slot before its tab is opened.
    ASSERT_TRUE (waitUntil ([this] { return ! processor.getEffectLoader().isLoading(); }));
    deliverMessages();

    // The copied tree refers to the same data, so the tab really changes. The same effect type has
    // another name in the print rack.
    juce::ValueTree (processor.getAppTree()).setProperty (Id::visibleTab, HostModel::printTab, nullptr);
    EXPECT_TRUE (comesToTell ("BrannicPrint is not installed"));
}

/** Needs a display, which another entry of the test list gives it. */
TEST (HostedWindowsOnADisplay, comeBackToTheirPlace)
{
    // The framework's stray X errors end any program that isn't an application.
    auto& createApplication = juce::JUCEApplicationBase::createInstance;
    // Puts the previous function back when the test ends. The plus sign turns the lambda into the
    // plain function pointer that is needed here.
    const juce::ScopedValueSetter application (
        createApplication, +[]() -> juce::JUCEApplicationBase* { return nullptr; });

    if (! Hosting::hasDisplay())
        GTEST_SKIP();

    juce::Component window, content, effectWindow;
    const auto makeEditor = [] (auto& effect) { return new juce::GenericAudioProcessorEditor (effect); };
    auto effect = std::make_unique<TestEffect> (TestEffect::Options { .makeEditor = makeEditor });
    PluginComponent holder ({ .plugin = std::make_shared<HostedPlugin> (std::move (effect)) });

    content.setTransform (juce::AffineTransform::scale (1.5f));
    content.setSize (400, 300);
    content.addAndMakeVisible (holder);
    holder.setBounds (20, 40, 300, 200);
    window.addAndMakeVisible (content);
    window.setSize (600, 450);
    window.addToDesktop (0);
    window.setVisible (true);
    holder.openEditor (1.0f);
    // A child of the main window, as a plug-in's own window would be, so its bounds count from
    // that window's corner.
    effectWindow.addToDesktop (0, window.getWindowHandle());
    effectWindow.setVisible (true);

    // The holder's bounds times the scale of 1.5: 20, 40, 300, 200 become 30, 60, 450, 300.
    const juce::Rectangle<int> place (30, 60, 450, 300);
    const auto isBack = [&] {
        // Called in each poll, so that moves of the window are seen while waiting.
        Platform::deliverWaitingWindowEvents();
        return effectWindow.getBounds() == place;
    };

    // A wrong position, a wrong size (the one without the scale) and a shift to the side, each of
    // which has to be undone.
    for (const auto& misplaced : { place.withPosition (0, 0), place.withSize (300, 200), place.translated (160, 0) })
    {
        effectWindow.setBounds (misplaced);
        EXPECT_TRUE (waitUntil (isBack)) << effectWindow.getBounds().toString();
    }
}

}
