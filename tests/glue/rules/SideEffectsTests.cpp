/*
 * Checks when SideEffects hands changes to a rule: for its own node, with the transmitter muted,
 * and not while a node above it or the node itself suppresses side effects. NotingRule writes its
 * calls into a shared list, which the tests read and empty step by step. The last tests let rules
 * answer each other, where equal values or a limit on the chain must bring them to rest.
 */
#include "glue/rules/SideEffects.h"

#include "glue/rules/inputs/GroupSideEffects.h"
#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

#include <limits>
#include <memory>
#include <vector>

using namespace Vantor;

namespace
{

/** Notes what it is asked to handle. */
struct NotingRule : SideEffects
{
    NotingRule (const juce::ValueTree& node, juce::StringArray& notesToAddTo, Transmitter* transmitterOrNull = nullptr)
        : SideEffects (node, transmitterOrNull), notes (notesToAddTo)
    {
    }

    void handlePropertyChange (const juce::Identifier& property) override
    {
        // Whether the transmitter is muted has to be asked here, during the call, since the muting
        // ends with it.
        notes.add (property.toString() + (transmitter != nullptr && ! transmitter->shouldTransmit (nullptr) ? " muted" : ""));
    }

    void initialise() override { notes.add ("initialise"); }

    juce::StringArray& notes;
};

struct SideEffectsTest : testing::Test
{
    SideEffectsTest()
    {
        channel.setProperty (Id::index, 0, nullptr);
        device.appendChild (channel, nullptr);
    }

    // Empties the list, so the next expectation covers only what came since.
    juce::String takeNotes()
    {
        const auto text = notes.joinIntoString (", ");
        notes.clear();
        return text;
    }

    juce::StringArray notes;
    juce::ValueTree device { "dev0" }, channel { "hwin0" };
};

TEST_F (SideEffectsTest, aRuleHandlesItsOwnNodeMuted)
{
    Transmitter transmitter;
    const NotingRule rule (device, notes, &transmitter);
    // This leaves no note: the device's rule does not handle changes of its children.
    channel.setProperty (Id::group, true, nullptr);
    device.setProperty (Id::name, "Desk", nullptr);
    EXPECT_EQ (takeNotes(), "name muted");

    const Transmitter::ScopedHold receiving (&transmitter); // an application may release it meanwhile
    device.setProperty (Id::name, "Rack", nullptr);
    EXPECT_EQ (takeNotes(), "name muted");
    // The transmitter is open again after the rule has run, although the hold is still in scope.
    EXPECT_TRUE (transmitter.shouldTransmit (nullptr));
}

TEST_F (SideEffectsTest, aSuppressedRuleCatchesUpLater)
{
    const NotingRule ofDevice (device, notes);
    auto ofChannel = std::make_unique<NotingRule> (channel, notes);
    auto gone = std::make_unique<NotingRule> (channel, notes);

    device.setProperty (Id::ignoreSideEffects, true, nullptr);
    channel.setProperty (Id::group, true, nullptr);
    channel.setProperty (Id::gain, 1.0, nullptr);
    EXPECT_EQ (takeNotes(), "");

    // This rule has missed changes and is destroyed while it waits, so the release below must no
    // longer call it.
    gone.reset();
    device.setProperty (Id::isStereo, true, nullptr);
    device.setProperty (Id::ignoreSideEffects, false, nullptr);
    // Missed changes are not handed over one by one: group and gain leave no notes, as initialise
    // has the rule look at its node afresh.
    EXPECT_EQ (takeNotes(), "ignoreSideEffects, initialise, initialise, isStereo");

    // The nearest node that says anything decides.
    device.setProperty (Id::ignoreSideEffects, true, nullptr);
    // The channel's own false outweighs the true of the device above it.
    channel.setProperty (Id::ignoreSideEffects, false, nullptr);
    takeNotes();
    channel.setProperty (Id::gain, 2.0, nullptr);
    EXPECT_EQ (takeNotes(), "gain");
}

TEST_F (SideEffectsTest, aRuleThatAnotherNodeStillHoldsWaitsOn)
{
    struct AskingRule : NotingRule
    {
        using NotingRule::NotingRule;

        void initialise() override { notes.add (isSuppressed() ? "still held" : "resumed"); }
    };

    juce::ValueTree other { "dev0" };
    const AskingRule first (device, notes), second (other, notes);

    for (auto* node : { &device, &other })
    {
        // The change of name gives each rule something it has missed, without which it would have
        // no reason to catch up.
        node->setProperty (Id::ignoreSideEffects, true, nullptr);
        node->setProperty (Id::name, "x", nullptr);
    }

    device.setProperty (Id::ignoreSideEffects, false, nullptr);
    // Releasing one device wakes the waiting rules of both. The second finds itself still
    // suppressed and must stay in line for its own release.
    EXPECT_EQ (takeNotes(), "ignoreSideEffects, resumed, still held");
    // Removing the property releases a node just as setting it to false does.
    other.removeProperty (Id::ignoreSideEffects, nullptr);
    EXPECT_EQ (takeNotes(), "ignoreSideEffects, resumed");
}

TEST_F (SideEffectsTest, twoRulesThatMirrorEachOtherComeToRest)
{
    struct MirroringRule : SideEffects
    {
        using SideEffects::SideEffects;

        void handlePropertyChange (const juce::Identifier& property) override
        {
            // The partner's rule copies the value straight back, so the exchange ends only if
            // writing a value that is already there counts as no change.
            setProperty (getStereoPartner (tree), property, tree[property]);
        }
    };

    juce::ValueTree partner { "hwin1" };
    partner.setProperty (Id::index, 1, nullptr);
    device.appendChild (partner, nullptr);
    const MirroringRule rules[] = { { channel, nullptr }, { partner, nullptr } };

    const auto infinity = std::numeric_limits<double>::infinity();

    for (const auto& value : { juce::var (-infinity), juce::var (infinity), juce::var (std::nan ("")), juce::var (7.0), juce::var (7), juce::var ("7") })
    {
        channel.setProperty (Id::volume, value, nullptr);
        // Compared as text because NaN is unequal to itself.
        EXPECT_EQ (partner[Id::volume].toString(), value.toString());
        // The same exchange in the other direction, which also gives the next value a common
        // starting point.
        partner.setProperty (Id::volume, 0.5, nullptr);
        EXPECT_EQ (channel[Id::volume], juce::var (0.5));
    }
}

TEST_F (SideEffectsTest, rulesThatAnswerEachOtherForEverEnd)
{
    // In a damaged tree, each of these takes the next one for its partner.
    std::vector<std::unique_ptr<GroupSideEffects>> rules;
    // The fixture's own channel would otherwise stand among the inputs of the chain.
    device.removeAllChildren (nullptr);

    for (int i = 0; i < 10000; ++i)
    {
        const juce::ValueTree input ("hwin" + juce::String (i), { { "index", 0 }, { "group", false } });
        device.appendChild (input, nullptr);
        rules.push_back (std::make_unique<GroupSideEffects> (input, nullptr));
    }

    // Listeners run inside setProperty, so each answer is nested in the one before it. The chain
    // has to get past input 25 but stop before 9999, or it would grow with the size of the tree.
    device.getChild (0).setProperty (Id::group, true, nullptr);
    EXPECT_TRUE (device.getChild (25)[Id::group]) << "real interfaces need as many";
    EXPECT_FALSE (device.getChild (9999)[Id::group]);

    device.getChild (5000).setProperty (Id::group, true, nullptr);
    EXPECT_TRUE (device.getChild (5001)[Id::group]) << "the next change counts anew";
}

}
