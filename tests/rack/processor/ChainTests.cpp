/*
 * Edits the chain of effects in a rack and checks what the DAW, the selected tab and an open
 * window learn of it. The fixture plays the DAW: it collects the parameter values it is told,
 * counts gestures and notes when the project has changed. Slots count from 0, while the names for
 * the DAW count from "FX 1". Some news goes out during the call and some only from the message
 * loop, so the tests deliver messages or wait wherever the delay is part of the behaviour.
 */
#include "kit/state/DictionaryBlob.h"
#include "tests/rack/support/RackFixture.h"
#include "tests/support/MessagePump.h"

#include <gmock/gmock.h>

namespace Vantor::Rack::Test
{

using RackChain = RackFixture;
using testing::ElementsAre;
using Vantor::Test::deliverMessages;
using Vantor::Test::waitUntil;

TEST_F (RackChain, keepsTheOrderAndTheShownEffectThroughEdits)
{
    struct Case
    {
        const char* name;
        int shown;
        std::function<void (RackProcessor&)> edit;
        std::vector<int> kinds;
        int shownAfter;
    };

    // The rack takes the destination first, so this helper swaps its arguments: move (0, 2) calls
    // moveEffect (2, 0) and turns 1 2 3 4 into 2 3 1 4.
    const auto move = [] (int from, int to) { return [=] (RackProcessor& r) { r.moveEffect (to, from); }; };
    const auto remove = [] (int slot) { return [=] (RackProcessor& r) { r.removeEffect (slot); }; };
    const auto append = [] (int kind) { return [=] (RackProcessor& r) { r.addEffect (kind); }; };

    // The tab follows the effect it shows: with slot 2 shown, removing slot 0 leaves it at 1. If
    // the shown effect itself goes, the one before it is shown, or the new first one if there is
    // none. A new effect is shown at once. Place 4 is refused in a chain of four, because a move
    // doesn't lengthen the chain.
    const Case cases[] {
        { .name = "first to third", .shown = 0, .edit = move (0, 2), .kinds = { 2, 3, 1, 4 }, .shownAfter = 2 },
        { .name = "last to first", .shown = 1, .edit = move (3, 0), .kinds = { 4, 1, 2, 3 }, .shownAfter = 2 },
        { .name = "an earlier one goes", .shown = 2, .edit = remove (0), .kinds = { 2, 3, 4 }, .shownAfter = 1 },
        { .name = "a later one goes", .shown = 1, .edit = remove (2), .kinds = { 1, 2, 4 }, .shownAfter = 1 },
        { .name = "the shown one goes", .shown = 3, .edit = remove (3), .kinds = { 1, 2, 3 }, .shownAfter = 2 },
        { .name = "the shown first goes", .shown = 0, .edit = remove (0), .kinds = { 2, 3, 4 }, .shownAfter = 0 },
        { .name = "one more", .shown = 0, .edit = append (5), .kinds = { 1, 2, 3, 4, 5 }, .shownAfter = 4 },
        { .name = "no such kind", .shown = 1, .edit = append (6), .kinds = { 1, 2, 3, 4 }, .shownAfter = 1 },
        { .name = "no such slot", .shown = 1, .edit = remove (-1), .kinds = { 1, 2, 3, 4 }, .shownAfter = 1 },
        { .name = "no such place", .shown = 1, .edit = move (1, 4), .kinds = { 1, 2, 3, 4 }, .shownAfter = 1 },
    };

    for (const auto& row : cases)
    {
        SCOPED_TRACE (row.name);
        RackInDaw daw;
        daw.add ({ 1, 2, 3, 4 });
        daw.rack.settings.setSelectedTab (row.shown);
        // Clears the change that filling the chain has caused, so that the last check sees the
        // edit alone.
        daw.takeProjectChange();

        row.edit (daw.rack);
        EXPECT_EQ (daw.getKinds(), row.kinds);
        EXPECT_EQ (daw.rack.settings.getSelectedTab(), row.shownAfter);
        EXPECT_EQ (daw.takeProjectChange(), row.kinds != std::vector ({ 1, 2, 3, 4 }));
    }
}

TEST_F (RackChain, playsTheEffectsInTheirOrder)
{
    add ({ 1, 2 });
    effect (0).setParameterValue (1, 3.0f, false);
    effect (1).setParameterValue (3, 1.0f, false);
    // Brings slot 1 to slot 0, so the offset now comes before the gain: (1 + 1) * 3 = 6, where the
    // former order would give 1 * 3 + 1 = 4.
    rack.moveEffect (0, 1);
    rack.prepareToPlay (48000.0, 64);
    EXPECT_EQ (play().getSample (0, 0), 6.0f);
}

TEST_F (RackChain, showsParametersToTheDawThroughTheFirstFreeProxies)
{
    ASSERT_EQ (rack.getParameters().size(), 136);
    EXPECT_EQ (proxy (0).getName (100), "parameterName0");

    add ({ 2, 4 });
    EXPECT_EQ (proxy (0).getName (100), "FX 1: Selvane 6: Bypass");
    EXPECT_EQ (proxy (2).getName (100), "FX 1: Selvane 6: Offset") << "the private parameter gets none";
    EXPECT_EQ (proxy (2).getText (0.6f, 100) + proxy (2).getLabel(), "1.50V");

    rack.removeEffect (0);
    EXPECT_EQ (proxy (0).getName (100), "parameterName0");

    toldValues.clear();
    add ({ 8 });
    // The new effect fills the gap at the front although it is second in the chain. The older one
    // keeps its proxies when its slot changes, so that automation stays with the same control.
    EXPECT_EQ (proxy (1).getName (100), "FX 2: KLN-4: Gain");
    EXPECT_EQ (proxy (5).getName (100), "FX 1: Brannic: Gain");

    // The map counts the rack's own eight parameters too, so proxy 0 is number 8. Only the new
    // effect's values are told, and without a gesture, which a DAW could take for a user's move.
    EXPECT_EQ (toldValues, (std::map<int, float> { { 8, 0.0f }, { 9, 0.25f }, { 10, 0.5f }, { 11, 0.5f / 3.0f } }));
    EXPECT_EQ (numGesturesBegun, 0);
}

TEST_F (RackChain, showsParametersThatFoundNoProxyOnceThereIsRoom)
{
    add ({ 1, largeKind, largeKind });
    const auto older = rack.makeState(); // as if the first effect had gone, and nobody had taken its proxies
    toldValues.clear();

    rack.removeEffect (0);
    EXPECT_EQ (proxy (3).getName (100), "FX 2: Distortion: Spare");
    EXPECT_EQ (toldValues, (std::map<int, float> { { 8, 0.0f }, { 9, 0.0f }, { 10, 0.0f }, { 11, 0.0f } }));

    // Takes the first effect and its proxies out of the older state by hand. Loading that must
    // give the parameters left over the same proxies as the removal did in the running rack.
    for (const auto* key : { "FXArray", "Proxies" })
        older->getArray (key)->elements.erase (older->getArray (key)->elements.begin());

    RackInDaw daw;
    daw.load (writeDictionary (*older));
    EXPECT_EQ (daw.getProxyNames(), getProxyNames());
}

TEST_F (RackChain, tellsTheDawOfEditsWithAndWithoutAProxy)
{
    add ({ largeKind, largeKind });
    takeProjectChange();

    effect (0).setParameterValue (1, 2.0f, true);
    deliverMessages();
    EXPECT_EQ (toldValues[9], 0.5f);
    EXPECT_EQ (numGesturesEnded, 1);
    EXPECT_FALSE (takeProjectChange());

    // The two large effects need more proxies than there are, so this parameter has none. The DAW
    // can't see its value change and has to be told that the project has changed, but not from
    // within the save.
    effect (1).setParameterValue (100, 1.0f, true);
    save();
    EXPECT_FALSE (takeProjectChange()) << "a DAW may hold a lock while it saves, and need the same one to be told";
    EXPECT_TRUE (Vantor::Test::waitUntil ([this] { return takeProjectChange(); }));
}

TEST_F (RackChain, endsAGestureAndWarnsTheWindowBeforeAnEffectGoes)
{
    struct Window : juce::ChangeListener
    {
        explicit Window (RackProcessor& rackToShow) : shown (rackToShow) {}

        void changeListenerCallback (juce::ChangeBroadcaster* source) override
        {
            heard.emplace_back (static_cast<RackChange*> (source)->topic, shown.getNumSlots());
        }

        RackProcessor& shown;
        std::vector<std::pair<int, int>> heard;
    } window (rack);

    add ({ 1 });
    effect (0).gain.beginChangeGesture();
    effect (0).setParameterValue (1, 2.0f, true);
    EXPECT_EQ (numGesturesEnded, 0) << "the outer gesture goes on";

    for (auto& change : rack.rackChanges)
        change.addChangeListener (&window);

    rack.removeEffect (0);
    // Each entry holds the topic and the number of slots at the time of the call. One slot in the
    // first shows that the window hears of the removal while the effect still exists.
    EXPECT_THAT (window.heard, ElementsAre (std::pair (4, 1), std::pair (5, 0)));
    EXPECT_EQ (numGesturesBegun, 1);
    EXPECT_EQ (numGesturesEnded, 1);

    // The window is destroyed before the rack, which would otherwise keep pointers to it.
    for (auto& change : rack.rackChanges)
        change.removeChangeListener (&window);
}

TEST_F (RackChain, endsAGestureOnlyAfterTheDawHasRestoredAState)
{
    add ({ 1, 2 });
    const auto project = save();
    rack.removeEffect (1);

    effect (0).gain.beginChangeGesture();
    // This state has the same chain as the rack, so the held control survives it. The wait gives a
    // delayed end of the gesture time to show up.
    load (save());
    Vantor::Platform::deliverMessagesFor (60);
    EXPECT_EQ (numGesturesEnded, 0) << "the same control is still held";

    load (project);
    EXPECT_EQ (numGesturesEnded, 0) << "the framework's VST3 wrapper would drop it";
    EXPECT_TRUE (waitUntil ([this] { return numGesturesEnded == 1; }));
    EXPECT_EQ (numGesturesBegun, 1);
}

TEST_F (RackChain, automationDirtiesThePresetOnlyWhileAWindowIsOpenAndLoadingNever)
{
    add ({ 1 });
    const auto preset = rack.makeState();
    proxy (1).setValue (1.0f);
    save();
    EXPECT_FALSE (rack.settings.isPresetDirty());

    const std::unique_ptr<juce::AudioProcessorEditor> window (rack.createEditorIfNeeded());
    deliverMessages();
    proxy (1).setValue (0.5f);
    EXPECT_TRUE (waitUntil ([this] { return rack.settings.isPresetDirty(); }));

    // This change is still on its way when the preset arrives. It must neither overwrite the
    // preset's gain nor mark the preset as edited afterwards.
    proxy (1).setValue (0.75f);
    rack.restorePreset (*preset, "Plain");
    deliverMessages();
    save();
    EXPECT_EQ (effect (0).gain.getPlainValue(), 1.0f);
    EXPECT_FALSE (rack.settings.isPresetDirty());
}

}
