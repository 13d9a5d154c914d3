/*
 * Checks what a DeviceDescription derives from the tree of an audio interface: channel counts,
 * lists per input and output, effect types, and the offsets at which blocks of channels begin.
 * Each test hands a tree to the constructor and then only reads the result. The trees come from
 * makeDeviceTree, except for an incomplete device that is written out by hand.
 */
#include "glue/device/DeviceDescription.h"
#include "glue/device/EffectTypes.h"
#include "glue/tree/Identifiers.h"
#include "tests/glue/support/DeviceTrees.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Vantor::Test
{

using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The block starts are running sums in which a pair counts as two channels: 4 speaker pairs give
// 8, two headphone pairs make 12, no digital outputs leave 12, then 12 + 2 = 14, 14 + 8 = 22, 22 +
// 10 = 32 and 32 + 4 = 36. The first block begins at 0, which the list leaves out.
TEST (DeviceDescription, countsWhatTheInterfaceHas)
{
    const DeviceDescription desktop (makeDeviceTree (InterfaceModel::corvaneDesktop));
    const auto& lists = desktop.lists;

    EXPECT_EQ (lists.analogInputCount, 2);
    EXPECT_EQ (lists.digitalInputCount, 8);
    EXPECT_EQ (lists.preampInputCount, 2);
    EXPECT_EQ (lists.fxChannelCount, 10);
    EXPECT_EQ (lists.mixerChannelCount, 4);
    EXPECT_TRUE (lists.hasPrintFx && lists.hasMonitorFx && lists.hasPreampModels);
    EXPECT_FALSE (lists.fixedPrintFx);
    // Inputs are counted from 0, so with two preamps index 1 is the last that has settings and
    // index 2 the first without.
    EXPECT_TRUE (desktop.inputHasPreampSettings (1));
    EXPECT_FALSE (desktop.inputHasPreampSettings (2));

    // Four pairs of speakers, two of headphones, no digital outputs, 2 + 8 inputs, 10 effect and 4 mixer channels.
    EXPECT_THAT (desktop.channelBlockStarts, ElementsAre (8, 12, 12, 14, 22, 32, 36));
}

TEST (DeviceDescription, knowsThePeculiaritiesOfEachModel)
{
    struct Case
    {
        int model;
        size_t inputLists, outputLists;
        int speakerPairs, monitorChannels, playbackSources;
        size_t printEffects, monitorEffects;
    };

    // The last row has a model code without a name here: it still gets four speaker pairs, 12
    // monitor channels and two playback sources, but no lists and no effects.
    const Case cases[] = {
        { InterfaceModel::corvaneDesktop, 2, 1, 4, 12, 2, 6, 6 },
        { InterfaceModel::pellin, 2, 1, 4, 12, 1, 0, 0 },
        { InterfaceModel::dalV2, 2, 0, 4, 12, 1, 0, 0 },
        { InterfaceModel::tamsel, 4, 8, 6, 10, 1, 0, 0 }, // its widest format needs three pairs, and it has single channels
        { InterfaceModel::pellin3, 2, 1, 4, 12, 2, 1, 0 },
        { InterfaceModel::pellinVariant, 2, 1, 4, 12, 1, 0, 0 },
        { InterfaceModel::skarn, 2, 1, 4, 12, 2, 1, 0 },
        { InterfaceModel::plx4r, 0, 0, 4, 12, 2, 0, 0 },
        { InterfaceModel::corvaneImmersive, 4, 6, 4, 8, 2, 1, 0 }, // its outputs count singly
        { 99, 0, 0, 4, 12, 2, 0, 0 },
    };

    for (const auto& row : cases)
    {
        SCOPED_TRACE (row.model);
        const DeviceDescription description (makeDeviceTree (row.model));

        EXPECT_THAT (description.lists.inputKindsPerInput, SizeIs (row.inputLists));
        EXPECT_THAT (description.lists.inputSwitchFlags, SizeIs (row.inputLists));
        EXPECT_THAT (description.lists.outputLevelsPerOutput, SizeIs (row.outputLists));
        EXPECT_EQ (description.lists.speakerPairCount, row.speakerPairs);
        EXPECT_EQ (description.lists.monitorOutputChannelCount, row.monitorChannels);
        EXPECT_EQ (description.lists.playbackSourceCount, row.playbackSources);
        EXPECT_THAT (description.printFxTypes, SizeIs (row.printEffects));
        EXPECT_THAT (description.monitorFxTypes, SizeIs (row.monitorEffects));
    }

    // Each also passes on an empty list, so the second check leans on the table row that demands
    // four input lists for this model.
    EXPECT_THAT (DeviceDescription (makeDeviceTree (InterfaceModel::dalV2)).lists.inputKindsPerInput, ElementsAre (ElementsAre (5, 1), ElementsAre (4)));
    EXPECT_THAT (DeviceDescription (makeDeviceTree (InterfaceModel::corvaneImmersive)).lists.inputKindsPerInput, Each (ElementsAre (1, 2, 3)));
}

TEST (DeviceDescription, readsIncompleteDevices)
{
    // The device has no model, and its first input and output lack a channelType. Such gaps must
    // not stop the count: one of the two inputs counts as analog and neither as digital.
    const juce::ValueTree device { "dev0",
                                   {},
                                   { { "hwin", {}, { { "hwin0", {} }, { "hwin1", { { "channelType", 7 } } } } },
                                     { "hwout", {}, { { "hwout0", {} }, { "hwout1", { { "channelType", 4 } } } } },
                                     { "monitorControl", {}, { { "phones", { { "monitorType", 2 } } } } } } };

    const DeviceDescription description (device);

    EXPECT_EQ (description.lists.analogInputCount, 1);
    EXPECT_EQ (description.lists.digitalInputCount, 0);
    EXPECT_EQ (description.lists.monitorOutputChannelCount, 0);
    EXPECT_EQ (description.lists.digitalOutputChannelCount, 2);
    EXPECT_EQ (description.lists.headphoneCount, 1);

    const DeviceDescription nothing;
    EXPECT_THAT (nothing.channelBlockStarts, Each (0));
    EXPECT_THAT (nothing.lists.monitorFormats, IsEmpty());
    EXPECT_FALSE (nothing.inputHasPreampSettings (0));
}

}
