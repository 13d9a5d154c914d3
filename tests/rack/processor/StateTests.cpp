/*
 * Checks that a rack's state survives saving and loading, and what the DAW hears of it. The
 * loading tests shape the fixture's own rack, take its state from save() or makeState(), and give
 * it to a second RackInDaw, whose listener records notifications. takeProjectChange() clears its
 * flag, so a call before the load discards what the setup caused. What waits for the message
 * thread arrives during deliverMessages() or waitUntil().
 */
#include "kit/state/DictionaryBlob.h"
#include "tests/rack/support/RackFixture.h"
#include "tests/support/MessagePump.h"

#include <gmock/gmock.h>

#include <atomic>
#include <limits>
#include <thread>

namespace Vantor::Rack::Test
{

using RackState = RackFixture;
using testing::ElementsAre;
using Vantor::Test::deliverMessages;
using Vantor::Test::waitUntil;

TEST_F (RackState, holdsOnlyWhatWasWritten)
{
    EXPECT_EQ (save().getSize(), 53u);

    std::thread ([this] { rack.rackParameters.outputTrim = -5.0f; }).join();
    EXPECT_EQ (rack.makeState()->getDouble ("outputTrim")->value, -5.0) << "a save doesn't wait for the timer";
    EXPECT_EQ (rack.makeState()->entries.size(), 3u);

    std::thread ([this] { rack.prepareToPlay (48000.0, 64); }).join();
    EXPECT_TRUE (rack.makeState()->getBool ("isStereo")->value);
}

TEST_F (RackState, comesBackWholeAndIsNoEdit)
{
    rack.prepareToPlay (48000.0, 64);
    rack.releaseResources();
    add ({ 1, largeKind, 3, largeKind });
    // The chain 1, large, 3, large becomes large, 3, large and then 3, large, large, the order
    // that the second pass below adds directly. With 100 proxies wanted by each large effect and
    // 128 in all, the last one goes short.
    rack.removeEffect (0);
    rack.moveEffect (0, 1);
    rack.settings.setSelectedTab (1);
    rack.settings.setABState (true, false);
    rack.settings.setPresetName ("Voice");
    rack.rackParameters.inputTrim = -3.7f;
    rack.rackParameters.bypass = true;
    effect (0).gain.restorePlainValue (1.005f);
    effect (2).setParameterValue (100, 1.0f, false); // it has no proxy
    const auto project = save();

    // The first pass loads into an empty rack, which has to build the effects. The second finds
    // the same kinds in place and has to keep the very objects, hence the comparison with first.
    for (const auto hasSameChain : { false, true })
    {
        SCOPED_TRACE (hasSameChain);
        RackInDaw daw;

        if (hasSameChain)
            daw.add ({ 3, largeKind, largeKind });

        const auto* first = daw.rack.getEffect (0);
        daw.rack.prepareToPlay (48000.0, 64);
        daw.takeProjectChange();
        daw.load (project);

        EXPECT_EQ (daw.getProxyNames(), getProxyNames());
        EXPECT_EQ (daw.effect (0).gain.getPlainValue(), 1.005f);
        EXPECT_EQ (daw.rack.getEffect (0) == first, hasSameChain);
        EXPECT_EQ (daw.save(), project);

        deliverMessages();
        EXPECT_FALSE (daw.takeProjectChange());
        // Proxies start at parameter index 8, so no key from 8 on means that no proxy value was
        // told. The second pass is exempt.
        EXPECT_TRUE (hasSameChain || daw.toldValues.lower_bound (8) == daw.toldValues.end());
    }
}

TEST_F (RackState, countsAtOnceOnAForeignThread)
{
    add ({ 2 });
    proxy (1).setValue (0.75f);
    const auto project = save();

    RackInDaw daw;
    std::atomic<bool> hasEnded { false };

    std::thread thread ([&] {
        daw.load (project);

        // On a loaded machine the wait can run out. The state that is saved meanwhile is still the new one.
        const auto saved = daw.save();
        EXPECT_EQ (readDictionary (saved.getData(), saved.getSize())->getArray ("FXArray")->elements.size(), 1u);
        hasEnded = true;
    });

    // This thread has to go on with its messages while load() waits in the other one, so the join
    // comes after. hasEnded is tested first, which leaves the proxy unread until the load and the
    // save are over.
    EXPECT_TRUE (waitUntil ([&] { return hasEnded && daw.proxy (1).getValue() == 0.75f; }));
    thread.join();
}

TEST_F (RackState, tellsADawThatHasNotWaitedForItsValues)
{
    add ({ 2 });
    proxy (1).setValue (0.75f);
    const auto project = save();

    RackInDaw daw;
    std::thread ([&] { daw.load (project); }).join(); // the message thread is busy for longer than the DAW waits
    EXPECT_EQ (daw.proxy (1).getValue(), 0.0f);

    deliverMessages();
    EXPECT_EQ (daw.toldValues[8 + 1], 0.75f);
    EXPECT_FALSE (daw.takeProjectChange());
}

TEST_F (RackState, aPresetIsAnEditThatLeavesTheBypass)
{
    add ({ 2, 3 });
    effect (1).setParameterValue (1, 2.0f, false);
    rack.prepareToPlay (48000.0, 64);
    const auto preset = rack.makeState();

    RackInDaw daw;
    daw.add ({ 4 });
    daw.rack.rackParameters.bypass = true;
    daw.rack.settings.setPresetDirty (true, false);
    daw.takeProjectChange();
    daw.rack.restorePreset (*preset, "Drums");

    EXPECT_THAT (daw.getKinds(), ElementsAre (2, 3));
    EXPECT_EQ (daw.rack.settings.getPresetName(), "Drums");
    EXPECT_FALSE (daw.rack.settings.isPresetDirty());
    EXPECT_TRUE (daw.rack.makeState()->getBool ("Bypass")->value);
    EXPECT_TRUE (daw.takeProjectChange());
    // The first effect takes proxies 0 to 3, so the second starts at 4 and its Gain is number 5. A
    // plain 2.0 in the range 0 to 4 is 0.5 as a proxy value.
    EXPECT_EQ (daw.toldValues[8 + 5], 0.5f);
}

TEST_F (RackState, makesTheBestOfAnOddOne)
{
    add ({ 1, 2, 3, 4 });
    auto odd = rack.makeState();
    auto& effects = odd->getArray ("FXArray")->elements;
    static_cast<EncodableDictionary&> (*effects[0]).setInt ("FXIdentifier", 6);
    effects[1] = std::make_unique<EncodableString> ("no effect");

    // The third effect asks for proxies 8, 8, 1000 and 0, and of the fourth nothing is known.
    auto& assignments = odd->getArray ("Proxies")->elements;
    assignments.pop_back();

    for (const auto& [position, number] : { std::pair { 1u, 8 }, { 2u, 1000 }, { 3u, 0 } })
        static_cast<EncodableArray&> (*assignments[2]).elements[position] = std::make_unique<EncodableValue<int>> (number);

    odd->setDouble ("inputTrim", std::numeric_limits<double>::quiet_NaN());
    odd->setDouble ("outputTrim", 1000.0);
    odd->setInt ("SelectedTab", -7);

    RackInDaw daw;
    daw.load (writeDictionary (*odd));
    EXPECT_THAT (daw.getKinds(), ElementsAre (3, 4));
    EXPECT_EQ (daw.rack.settings.getSelectedTab(), 0);
    EXPECT_EQ (daw.rack.makeState()->getDouble ("inputTrim")->value, 0.0);
    EXPECT_EQ (daw.rack.rackParameters.outputTrim.get(), 10.0f);

    // Bypass keeps 8 as the first to ask for it, and Colour gets 0. Gain, refused the duplicate 8,
    // takes the lowest free number, 1. The 1000 is out of range, which leaves 2 for Offset and 3
    // for the next effect's Bypass.
    for (const auto& [number, name] : { std::pair { 0, "FX 1: RTV-IC: Colour" },
                                        { 1, "FX 1: RTV-IC: Gain" },
                                        { 3, "FX 2: Brannic: Bypass" },
                                        { 8, "FX 1: RTV-IC: Bypass" } })
        EXPECT_EQ (daw.proxy (number).getName (100), name);

    // A state that is one byte short changes nothing, so the two slots stay. The empty dictionary
    // below is a valid state and clears the chain.
    auto damaged = save();
    damaged.setSize (damaged.getSize() - 1);
    daw.load (damaged);
    EXPECT_EQ (daw.rack.getNumSlots(), 2);

    daw.load (writeDictionary ({}));
    EXPECT_EQ (daw.rack.getNumSlots(), 0);
}

}
