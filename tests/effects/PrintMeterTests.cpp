/*
 * Checks how the meter readings that an interface sends reach the displays of effects in a print
 * rack. The fixture builds a small tree with two devices and one VantorMirel instance, load() ties
 * an effect to that instance, and report() hands it a block of readings as if a device had sent
 * it. Which record counts depends on the linked channel and on the model of the followed device,
 * both of which are read from the tree. The later tests follow one reading on into the editor, as
 * far as the needle's angle and the pixels of a bar.
 */
#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "glue/device/InterfaceModels.h"
#include "glue/link/MeterReading.h"
#include "glue/tree/Identifiers.h"
#include "kit/displays/CompressionVisualizer.h"
#include "kit/effect/editor/EffectEditor.h"
#include "kit/faceplate/meter/NeedleMeter.h"
#include "platform/Folders.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

namespace
{

/** Two interfaces, and a VantorMirel that follows the second one. */
class PrintMeter : public testing::Test
{
protected:
    /** A Print build in the print rack of that VantorMirel. */
    template <typename Processor>
    std::unique_ptr<Processor> load()
    {
        const auto library = Platform::pluginFolder().getChildFile ("VST").getChildFile ("Print");
        auto effect = std::make_unique<Processor> (EffectBuild { .name = "Print", .library = library }, nullptr);

        // The command names the instance by the type of its tree node, the same node that root
        // holds under Apps.
        const auto command = HostLink::makeCommand (instance.getType().toString(), true);
        effect->setStateInformation (command.getData(), static_cast<int> (command.getSize()));
        effect->hostLink.setRoot (root);
        return effect;
    }

    static void report (GlueAppBase& effect, float reductionDb, std::size_t record = 26, const juce::Identifier& sender = "dev1")
    {
        // The other 58 records hold 1 dB, so a reading taken from the wrong one shows up as 1 and
        // not as 6.5. A record must lie between 0 and 58.
        std::vector<MeterReading> readings (59, { .levelDb = 1.0f });
        readings[record].levelDb = reductionDb;
        effect.meterDataReceived (sender, readings.data(), readings.size());
    }

    template <typename Wanted>
    static Wanted* findIn (juce::Component& parent)
    {
        // Tests the parent itself first, then goes depth first through the children and stops at
        // the first match. The result is null if nothing matches.
        auto* found = dynamic_cast<Wanted*> (&parent);

        for (int i = 0; found == nullptr && i < parent.getNumChildComponents(); ++i)
            found = findIn<Wanted> (*parent.getChildComponent (i));

        return found;
    }

    TemporaryHome home;
    // A ValueTree is a handle to a shared node, so a property set on instance or device later is
    // also seen through root. root has to come last because its initialiser uses the other three.
    juce::ValueTree instance { "VantorMirel-1", { { Id::linkedFxChannel, -3 }, { Id::selectedDevice, "dev1" } } };
    juce::ValueTree device { "dev1", { { Id::model, InterfaceModel::corvaneDesktop } } };
    juce::ValueTree otherDevice { "dev0", { { Id::model, InterfaceModel::pellin3 } } };
    juce::ValueTree root { Id::root, {}, { { Id::Apps, {}, { instance } }, { Id::dev, {}, { otherDevice, device } } } };
};

}

TEST_F (PrintMeter, isThatOfTheLinkedChannelOnTheFollowedInterface)
{
    // A result of 6.5 means that the reading is taken, and 2 that it is ignored. The lowest int is
    // a channel whose positive counterpart doesn't fit in an int.
    const struct
    {
        const char* name;
        int model = InterfaceModel::corvaneDesktop, channel = -3;
        std::size_t record = 26;
        const char* sender = "dev1";
        float reportedDb = 6.5f;
        float stripDb = 6.5f, compressorDb = 6.5f; // both displays showed 2 dB before
    } cases[] = {
        { .name = "Corvane Desktop" },
        { .name = "Pellin3", .model = InterfaceModel::pellin3, .channel = 2, .record = 7 },
        { .name = "Corvane Immersive", .model = InterfaceModel::corvaneImmersive, .record = 58, .compressorDb = 2.0f },
        { .name = "a model without meters", .model = InterfaceModel::pellin, .stripDb = 2.0f, .compressorDb = 2.0f },
        { .name = "another interface", .sender = "dev0", .stripDb = 2.0f, .compressorDb = 2.0f },
        { .name = "not linked", .channel = 0, .record = 23, .stripDb = 2.0f, .compressorDb = 2.0f },
        { .name = "beyond the records", .channel = std::numeric_limits<int>::min(), .stripDb = 2.0f, .compressorDb = 2.0f },
        { .name = "no number", .reportedDb = std::numeric_limits<float>::quiet_NaN(), .stripDb = 0.0f, .compressorDb = 0.0f },
    };

    const auto strip = load<VantorChannelStripAudioProcessor>();
    const auto brannic = load<BrannicAudioProcessor>();

    for (const auto& row : cases)
    {
        device.setProperty (Id::model, row.model, nullptr);
        instance.setProperty (Id::linkedFxChannel, row.channel, nullptr);
        // Both effects serve for the whole table, so the old value is put back for each row. 2
        // differs from the reported 6.5, from the 1 of the other records and from the 0 expected
        // for NaN.
        strip->gainReductionPeak = brannic->reportedReductionDb = 2.0f;

        report (*strip, row.reportedDb, row.record, row.sender);
        report (*brannic, row.reportedDb, row.record, row.sender);
        EXPECT_EQ (strip->gainReductionPeak, row.stripDb) << row.name;
        EXPECT_EQ (brannic->reportedReductionDb, row.compressorDb) << row.name;
    }
}

TEST_F (PrintMeter, theNeedleKeepsTheLastReading)
{
    const auto effect = load<Vell5cAudioProcessor>();
    const std::unique_ptr<juce::AudioProcessorEditor> editor (effect->createEditor());
    auto& needle = *findIn<NeedleMeter> (*editor);
    report (*effect, 6.5f);

    // A single report precedes these 20 steps, so the needle must reach the reading and stay there
    // without a second one.
    for (int step = 0; step < 20; ++step)
        needle.advance (50);

    EXPECT_NEAR (needle.getAngle(), -27.9f, 0.05f);
}

TEST_F (PrintMeter, theCompressorsBarShowsTheReading)
{
    const auto effect = load<BrannicAudioProcessor>();
    const std::unique_ptr<juce::AudioProcessorEditor> editor (effect->createEditor());
    auto& display = *findIn<CompressionVisualizer> (*editor);
    EXPECT_FALSE (findIn<juce::TextButton> (display)->isVisible());

    report (*effect, 6.5f);
    dynamic_cast<EffectEditor&> (*editor).update();

    // The bar begins at 1, and is 6.5 / 40 of 307 pixels high.
    const auto picture = display.createComponentSnapshot (display.getLocalBounds());
    // The bar ends at 1 + 49.9 = 50.9, so row 50 is the last one that shows it. Its strong colour
    // sets it apart from the background.
    const auto isBarAt = [&] (int y) { return picture.getPixelAt (display.getWidth() - 10, y).getSaturation() > 0.5f; };
    EXPECT_TRUE (isBarAt (50));
    EXPECT_FALSE (isBarAt (51));
}

}
