/*
 * Checks small lookups that turn names, codes and properties of device trees into something the
 * rest of the program can use: labels for channel pairs, speaker indices, input kinds, the use of
 * an output, and whether a device runs effects. They are called without any set-up, on strings,
 * numbers or small trees built in place. Much of the testing is about input that fits no rule,
 * which must give a fixed fallback.
 */
#include "glue/device/DeviceQueries.h"
#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

// A number at the end gets its successor appended and loses a leading zero, so 09 becomes 9-10. A
// name that is already a pair, has no number, or has one too large for a 64-bit integer comes back
// unchanged.
TEST (DeviceQueries, aPairIsNamedAfterItsFirstChannel)
{
    struct Case
    {
        juce::String name, expected;
    };

    const Case cases[] = {
        { "Optical 3", "Optical 3-4" },
        { "Optical 09", "Optical 9-10" },
        { "Optical 3-4", "Optical 3-4" },
        { "Optical", "Optical" },
        { "Optical 99999999999999999999", "Optical 99999999999999999999" },
        { "3", "3-4" },
        { "", "" },
    };

    for (const auto& row : cases)
        EXPECT_EQ (GlueTree::formatValue (row.name), row.expected);
}

// Index 16 means that no speaker matched. The comparison respects case, as Ls gives 4 but ls gives
// 16, and it needs the whole first word: text after the space is ignored, while a thousand Ls in a
// row are not L.
TEST (DeviceQueries, aSpeakerIsKnownByTheFirstWordOfItsName)
{
    struct Case
    {
        juce::String name;
        int expected;
    };

    const Case cases[] = {
        { "L", 0 },
        { "R", 1 },
        { "LFE", 3 },
        { "Ls (rear)", 4 },
        { "Rtr", 15 },
        { "Ls2", 16 },
        { "ls", 16 },
        { "", 16 },
        { "C " + juce::String::repeatedString ("x", 1000), 2 },
        { juce::String::repeatedString ("L", 1000), 16 },
    };

    for (const auto& row : cases)
        EXPECT_EQ (speakerIndexFromName (row.name), row.expected) << row.name;
}

TEST (DeviceQueries, thePlugsSelectTheInputKind)
{
    juce::ValueTree input { "hwin0", { { "prevXLRInputType", 2 } } };
    EXPECT_EQ (AnalogInPlug::selectInputType (input), InputKind::plus4dBu);

    // The properties pile up on one tree, so the order of the steps matters: the front jack is
    // still plugged in when the XLR is added below, which shows that the XLR wins.
    input.setProperty (Id::FrontTRSPluggedIn, true, nullptr);
    EXPECT_EQ (AnalogInPlug::selectInputType (input), InputKind::instrument);

    input.setProperty (Id::XLRPluggedIn, true, nullptr);
    EXPECT_EQ (AnalogInPlug::selectInputType (input), InputKind::plus4dBu);
}

TEST (DeviceQueries, anOutputIsForSpeakersForHeadphonesOrNeither)
{
    // Types 3 and 6 belong to neither group. A tree that isn't there reads as 3, so it is taken
    // for neither speakers nor headphones.
    for (int type = 0; type <= 6; ++type)
    {
        const juce::ValueTree output { "hwout0", { { "monitorType", type } } };

        EXPECT_EQ (MonitorWorkflow::isHeadphoneOutput (output), type == 1 || type == 2) << type;
        EXPECT_EQ (MonitorWorkflow::isSpeakerOutput (output), type == 0 || type == 4 || type == 5) << type;
    }

    EXPECT_EQ (MonitorWorkflow::getMonitorType ({}), 3);
}

TEST (DeviceQueries, theHostFollowsDevicesThatRunEffects)
{
    // The effects sit on the second input, so a filter that looked at the first one alone would
    // fail here.
    EXPECT_TRUE (hostDefaultDeviceFilter ({ "dev0", {}, { { "hwin", {}, { { "hwin0", {} }, { "hwin1", {}, { { "FX", {} } } } } } } }));
    EXPECT_FALSE (hostDefaultDeviceFilter ({ "dev0", {}, { { "hwin", {}, { { "hwin0", {} } } } } }));
    EXPECT_FALSE (hostDefaultDeviceFilter ({}));
}

TEST (InputKinds, haveNamesAndUnknownCodesAPlaceholder)
{
    EXPECT_EQ (inputKindName (1), "Mic");
    EXPECT_EQ (inputKindName (6), "Variable");
    EXPECT_EQ (referenceLevelName (1), "-20dBfs");
    EXPECT_EQ (referenceLevelName (11), "-10dBfs");

    for (const auto code : { -1, 0, 12 })
    {
        EXPECT_EQ (inputKindName (code), "%d");
        EXPECT_EQ (referenceLevelName (code), "%d");
    }
}

}
