/*
 * Checks the estimate of whether another effect, or a whole replaced rack, still fits into the
 * processing power of an interface. The load already in use is read from the device tree, and the
 * cost of an effect depends on model, sample rate, effect type and whether the channel is stereo.
 * The tests set the load by hand and ask DspLoad for a verdict, so no effect ever runs.
 */
#include "glue/device/DspLoad.h"
#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

// Builds a device with a single input, index 0, whose FX node holds the two default racks. The
// stereo flag belongs to that channel and not to the device.
juce::ValueTree makeDevice (int sampleRate, double load, bool stereo = false, int model = 1)
{
    auto fx = FxChannelTree::createDefault();
    fx.setProperty (Id::isStereo, stereo, nullptr);

    return { "dev0",
             { { "model", model }, { "samplerate", sampleRate }, { "dspLoadPercentage", load } },
             { { "hwin", {}, { { "hwin0", { { "index", 0 } }, { fx } } } } } };
}

}

TEST (DspLoad, asManyEffectsFitAsTheInterfaceHasRoomFor)
{
    struct Case
    {
        int effectType, sampleRate;
        bool stereo;
        int expected;
    };

    const Case cases[] = {
        { EffectType::channelStrip, 48000, false, 14 },
        { EffectType::modernCompressor, 48000, false, 28 },
        { EffectType::modernEq, 48000, false, 70 },
        { EffectType::modernEq, 192000, false, 6 },
        { EffectType::modernCompressor, 44100, true, 28 }, // no dearer than mono at this rate
        { EffectType::modernCompressor, 48000, true, 14 },
        { EffectType::channelStrip, 96000, true, 2 }, // dearer than two mono ones
        { EffectType::modernEq, 32000, false, 1 },
    };

    for (const auto& row : cases)
    {
        auto device = makeDevice (row.sampleRate, 0.0, row.stereo);
        const auto cost = DspLoad::costOfEffect (1, row.sampleRate, row.effectType, row.stereo);
        int count = 0;

        // Each pass sets the load to what count effects cost together and asks for one more. For
        // 14 channel strips, 14 times the cost must stay within 100 and 15 times must not. The cap
        // of 100 ends the loop if an effect costs nothing.
        while (count < 100 && DspLoad::effectFits (device, row.effectType, 0))
            device.setProperty (Id::dspLoadPercentage, static_cast<double> (cost) * ++count, nullptr);

        EXPECT_EQ (count, row.expected) << row.effectType << " at " << row.sampleRate;
    }
}

// An effect without a known cost adds nothing, which lays the limit bare: a load of exactly 100 is
// still accepted, 100.01 is not.
TEST (DspLoad, isFreeWhereNoCostIsKnown)
{
    EXPECT_TRUE (DspLoad::effectFits (makeDevice (48000, 100.0), EffectType::deEsser, 0));
    EXPECT_FALSE (DspLoad::effectFits (makeDevice (48000, 100.01), EffectType::deEsser, 0));
    EXPECT_TRUE (DspLoad::effectFits (makeDevice (48000, 99.0, false, 5), EffectType::channelStrip, 0));
    EXPECT_TRUE (DspLoad::effectFits (makeDevice (32000, 99.0), EffectType::opticalCompressor, 0));
}

TEST (DspLoad, aRackIsReplacedWhenTheDifferenceFits)
{
    auto device = makeDevice (48000, 97.0);
    // A ValueTree is a handle to shared data, so what is appended to this rack also appears in
    // device.
    auto rack = device.getChild (0).getChild (0).getChild (0).getChildWithName (Id::monitorFx);
    rack.appendChild (FxTree::writeDefaultParameters (EffectType::opticalCompressor, Id::fx0), nullptr);

    // The copy has to be a deep one, or the compressor appended below would land in the device's
    // own rack as well and leave no difference to measure.
    auto replacement = rack.createCopy();
    EXPECT_TRUE (DspLoad::rackReplacementFits (device, replacement, 0, Id::monitorFx));
    EXPECT_FALSE (DspLoad::rackReplacementFits (device, replacement, 0, Id::printFx));

    // By the table above 28 of these compressors fit at 48 kHz, so one costs about 3.5. Added to
    // 97 that passes 100, though the unchanged rack fitted.
    replacement.appendChild (FxTree::writeDefaultParameters (EffectType::modernCompressor, Id::fx1), nullptr);
    EXPECT_FALSE (DspLoad::rackReplacementFits (device, replacement, 0, Id::monitorFx));
}

// Even the effect type none is refused at zero load, since the missing input is decisive and not
// the cost.
TEST (DspLoad, nothingFitsOnAnInputThatIsNotThere)
{
    const auto device = makeDevice (48000, 0.0);

    EXPECT_FALSE (DspLoad::effectFits (device, EffectType::none, 1));
    EXPECT_FALSE (DspLoad::rackReplacementFits (device, {}, 1, Id::printFx));
}

}
