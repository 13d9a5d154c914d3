/*
 * Checks the trees that describe effect slots: which parameters a new slot gets, how their default
 * values are stored, and which effect is really loaded for a slot. FxTree writes a slot on its
 * own; once it has been appended to a rack of a channel from FxChannelTree, the kind of rack helps
 * to decide the effect type to load. Parameters are checked by number and by the first and last
 * name, which also pins down both ends of their order.
 */
#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (FxTree, slotsStartWithTheParametersOfTheirEffect)
{
    struct Case
    {
        int effectType, numParameters;
        const char *first, *last;
    };

    const Case cases[] = {
        { EffectType::modernEq, 32, "Bypass", "privatevoicingparameter" },
        { EffectType::tubeProgramEq, 10, "LowBoost", "In" },
        { EffectType::modernCompressor, 25, "Bypass", "privatesoloparameter" },
        { EffectType::opticalCompressor, 9, "Bypass", "DryFX" },
        { EffectType::tubeMidRangeEq, 8, "PowerOn", "In" },
        { EffectType::channelStrip, 17, "EQBypass", "Drive" },
    };

    for (const auto& row : cases)
    {
        const auto slot = FxTree::writeDefaultParameters (row.effectType, Id::fx0);
        const auto parameters = slot.getChildWithName (Id::parameters);

        EXPECT_TRUE (slot.hasType (Id::fx0));
        EXPECT_EQ (slot[Id::pluginType], juce::var (row.effectType));
        EXPECT_EQ (slot.getNumProperties(), 6);
        // A wrong count ends the whole test here, because the last name is looked up by that count
        // and would only add a misleading failure.
        ASSERT_EQ (parameters.getNumChildren(), row.numParameters) << row.effectType;
        EXPECT_TRUE (parameters.getChild (0).hasType (row.first)) << row.effectType;
        EXPECT_TRUE (parameters.getChild (row.numParameters - 1).hasType (row.last)) << row.effectType;
    }
}

// The float 0.4f widened to a double is 0.4000000059604645, not 0.4. Comparing with
// equalsWithSameType also demands that the property holds a double, so a value stored as text or
// as an integer would fail.
TEST (FxTree, defaultsAreSinglePrecisionNumbersStoredAsDoubles)
{
    const auto valueOf = [] (int effectType, const juce::Identifier& parameter) {
        const auto slot = FxTree::writeDefaultParameters (effectType, Id::fx0);
        return slot.getChildWithName (Id::parameters).getChildWithName (parameter)[Id::value];
    };

    EXPECT_TRUE (valueOf (EffectType::opticalCompressor, Id::Gain).equalsWithSameType (0.4000000059604645));
    EXPECT_TRUE (valueOf (EffectType::channelStrip, Id::Drive).equalsWithSameType (0.009999999776482582));
}

// An empty slot and an unsupported effect are told apart: none gives a valid slot with its six
// properties but no parameters, while the types listed below give an invalid tree.
TEST (FxTree, onlySomeEffectsHaveASlotToStartWith)
{
    const auto empty = FxTree::writeDefaultParameters (EffectType::none, Id::fx0);
    EXPECT_EQ (empty.getNumProperties(), 6);
    EXPECT_EQ (empty.getNumChildren(), 0);

    for (const auto effectType : { -1, 1, 6, 7, 9, 11, 12, 13, 14, 15, 16, 17, 18 })
        EXPECT_FALSE (FxTree::writeDefaultParameters (effectType, Id::fx0).isValid()) << effectType;
}

TEST (FxTree, thePrintRackLoadsPrintVariants)
{
    auto channel = FxChannelTree::createDefault();

    // The lambda below picks racks by index, so the order print, then monitor has to be certain
    // before it is used.
    ASSERT_EQ (channel.getNumChildren(), 2);
    ASSERT_TRUE (channel.getChild (0).hasType (Id::printFx));
    ASSERT_TRUE (channel.getChild (1).hasType (Id::monitorFx));

    // The slot must be in its rack before the question is asked, since a slot finds its rack
    // through its parent. Both handles refer to the same node, so slot knows its parent after the
    // append.
    const auto loadedBy = [&] (int rack, int effectType) {
        const auto slot = FxTree::writeDefaultParameters (effectType, Id::fx0);
        channel.getChild (rack).appendChild (slot, nullptr);
        return FxTree::effectTypeToLoad (slot);
    };

    EXPECT_EQ (loadedBy (0, EffectType::tubeProgramEq), EffectType::tubeProgramEqPrint);
    EXPECT_EQ (loadedBy (0, EffectType::tubeMidRangeEq), EffectType::tubeMidRangeEqPrint);
    EXPECT_EQ (loadedBy (0, EffectType::channelStrip), EffectType::channelStripPrint);
    // This effect has no variant of its own for printing, so the rack makes no difference to it.
    EXPECT_EQ (loadedBy (0, EffectType::modernCompressor), EffectType::modernCompressor);
    EXPECT_EQ (loadedBy (1, EffectType::channelStrip), EffectType::channelStrip);
    EXPECT_EQ (FxTree::effectTypeToLoad ({}), EffectType::none);
}

}
