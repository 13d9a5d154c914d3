/*
 * Builds a small tree of two hardware inputs and checks how a preamp object finds the settings in
 * force and reads and limits their gain. The input's analogRefLevel chooses between microphone,
 * line and instrument, and for a microphone preampModel chooses the child that holds gain and pad.
 * The object notices such changes only while it listens to the tree or when refreshModel() is
 * called. Gains themselves are read from the tree. Trees are shared handles, so a change through
 * one of the fixture's members is seen by the others.
 */
#include "glue/device/ActivePreamp.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

using PreampModels::Active;

namespace
{

/** Two inputs whose microphone preamps can be the interface's own or either emulation. */
struct ActivePreamp : testing::Test
{
    static juce::ValueTree makeInput (int index)
    {
        return { "hwin" + juce::String (index),
                 { { "index", index }, { "analogRefLevel", 1 } },
                 { { "micSettings",
                     { { "preampModel", 0 } },
                     { { "PreModelCorvane", { { "gain", 30.0 } } },
                       { "PreModelVT66", { { "gain", 42.0 }, { "pad", false } } },
                       { "PreModelVT57", { { "gain", 5.0 }, { "pad", true } } } } },
                   { "instSettings", {}, { { "PreModelPellin", { { "gain", 12.0 } } } } } } };
    }

    // The members are built in this order, and each one needs those above it.
    juce::ValueTree hwin { "hwin", {}, { makeInput (0), makeInput (1) } };
    juce::ValueTree input = hwin.getChild (0);
    juce::ValueTree micSettings = input.getChildWithName (Id::micSettings);
    Active preamp { input };
};

void setGainOf (const Active& preamp, const juce::var& gain)
{
    // Writes past the preamp's own limits, so that tests can store values that setGain() would
    // refuse.
    preamp.getModel().setProperty (Id::gain, gain, nullptr);
}

}

TEST_F (ActivePreamp, isFoundFromTheInputItsSettingsAndTheirChildren)
{
    // Child 1 belongs to a model that is not the one in use, and it still leads to its input.
    for (const auto& tree : { input, micSettings, micSettings.getChild (1) })
        EXPECT_EQ (Active (tree).getInput(), input) << tree.getType().toString();

    EXPECT_FALSE (Active (hwin).getInput().isValid());
    EXPECT_EQ (Active ({}).getGain(), 0.0f);
}

TEST_F (ActivePreamp, followsTheInputsKindModelAndPad)
{
    // A listener on the root also hears changes in the trees below it. It is removed at the end of
    // the test, because the root keeps a plain pointer and outlives the preamp.
    hwin.addListener (&preamp);
    EXPECT_EQ (preamp.getGainDb(), 30.0f);

    micSettings.setProperty (Id::preampModel, PreampModels::vt57, nullptr);
    EXPECT_EQ (preamp.getGainDb(), 31.0f); // 51 dB, less the pad

    preamp.getModel().setProperty (Id::pad, false, nullptr);
    EXPECT_EQ (preamp.getGainDb(), 51.0f);

    input.setProperty (Id::analogRefLevel, 4, nullptr);
    EXPECT_EQ (preamp.getModelId(), 3);
    EXPECT_EQ (preamp.getGainDb(), 12.0f);

    // A line input keeps the preamp that it had, and has no gains to offer.
    input.setProperty (Id::analogRefLevel, 2, nullptr);
    EXPECT_TRUE (preamp.getSettings().hasType (Id::instSettings));
    EXPECT_TRUE (preamp.groupGainRange().isEmpty());
    EXPECT_EQ (preamp.getNormalisedGain(), 0.0f);
    // The range is empty, so this must not write. The 12 dB of the instrument preamp remain.
    preamp.setGain (0.0f);
    EXPECT_EQ (preamp.getGain(), 12.0f);

    hwin.removeListener (&preamp);
}

TEST_F (ActivePreamp, writesOnlyGainsThatThePreampHas)
{
    // The range of this model ends at 75, so 90 is cut to that. Below, 0.4 of the same range is
    // 30.
    preamp.setGain (90.0f);
    EXPECT_EQ (preamp.getModel()[Id::gain], juce::var (75.0));

    preamp.setGainFromNormalised (0.4f);
    EXPECT_FLOAT_EQ (preamp.getGain(), 30.0f);
    EXPECT_FLOAT_EQ (preamp.getNormalisedGain(), 0.4f);

    micSettings.setProperty (Id::preampModel, PreampModels::vt66, nullptr);
    // Nothing listens to the tree in this test, so the preamp has to be told that its model has
    // changed.
    preamp.refreshModel();
    preamp.setGainQuantised (10.0f);
    EXPECT_EQ (preamp.getGain(), 20.0f);

    preamp.getModel().setProperty (Id::pad, true, nullptr);
    preamp.refreshModel();
    preamp.setGain (80.0f);
    EXPECT_NEAR (preamp.getGain(), 60.44f, 0.005f); // 55.8 dB on the dial without the pad
}

TEST_F (ActivePreamp, survivesGainsThatAreNotFinite)
{
    constexpr auto notANumber = std::numeric_limits<double>::quiet_NaN();

    preamp.setGain (static_cast<float> (notANumber));
    preamp.setGainQuantised (static_cast<float> (notANumber));
    // A NaN is not written at all, and the 30 from the fixture stays.
    EXPECT_EQ (preamp.getGain(), 30.0f);

    setGainOf (preamp, notANumber);
    // Once such a value is in the tree, reading has to cope: a NaN counts as 0 and infinity as the
    // top of the range.
    EXPECT_EQ (preamp.getGain(), 0.0f);

    setGainOf (preamp, std::numeric_limits<double>::infinity());
    EXPECT_EQ (preamp.getNormalisedGain(), 1.0f);
}

TEST_F (ActivePreamp, ofALinkedPairMovesAsFarAsBothCan)
{
    const auto partner = preamp.createPartner();
    ASSERT_EQ (partner.getInput(), hwin.getChild (1));
    ASSERT_EQ (partner.createPartner().getInput(), input);

    setGainOf (partner, 60.0);
    EXPECT_EQ (preamp.groupGainRange(), juce::Range<float> (0.0f, 75.0f));

    for (auto tree : hwin)
        tree.setProperty (Id::group, true, nullptr);

    // The pair keeps its distance. The partner at 60 can rise by 15 before it reaches 75, so this
    // one goes from 30 to 45 at most, and when this one falls by 30 to 0, the partner ends at 30.
    EXPECT_EQ (preamp.groupGainRange(), juce::Range<float> (0.0f, 45.0f));
    EXPECT_EQ (partner.groupGainRange(), juce::Range<float> (30.0f, 75.0f));
    // With true the link is left out of account, and the preamp's full range comes back.
    EXPECT_EQ (preamp.groupGainRange (true), juce::Range<float> (0.0f, 75.0f));
}

}
