#include "rack/effects/FXIdentifier.h"
#include "rack/processor/RackProcessor.h"
#include "tests/effects/AllEffects.h"
#include "tests/support/Clicks.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <map>

namespace Vantor::Test
{

namespace
{

/** An effect, which may be in the rack too, with settings that let its controls be heard. */
struct ClickCase
{
    const char* name;
    int rackIdentifier = 0;
    std::map<juce::String, const char*> settings;
    double limitDb;
    std::map<juce::String, double> looserLimitsDb {}; // for a compressor's times, which may be 0, and for what works through them
};

const std::vector<ClickCase> cases {
    { .name = "ChannelStrip",
      .settings = { { "Low Shelf Gain", "6" }, { "Mid Peak Gain", "6" }, { "Threshold", "-20" } },
      .limitDb = -40.0,
      .looserLimitsDb = { { "Threshold", -20.0 } } },
    { .name = "Brannic",
      .rackIdentifier = Rack::FXIdentifier::modernCompressor,
      .settings = { { "Threshold", "-30" }, { "Ratio", "8" } },
      .limitDb = -50.0,
      .looserLimitsDb = { { "Threshold", -40.0 }, { "Attack", -35.0 }, { "Release", -30.0 }, { "Makeup", -40.0 } } },
    { .name = "Selvane",
      .rackIdentifier = Rack::FXIdentifier::modernEq,
      .settings = { { "Low Shelf/Peak Gain", "6" }, { "Peak/Notch 1 Gain", "6" }, { "Peak/Notch 2 Gain", "6" }, { "High Shelf/Peak Gain", "6" } },
      .limitDb = -55.0 },
    { .name = "Vell5c", .rackIdentifier = Rack::FXIdentifier::opticalCompressor, .settings = { { "Peak Reduction", "5" } }, .limitDb = -55.0 },
    { .name = "Kln4",
      .rackIdentifier = Rack::FXIdentifier::tubeMidrangeEq,
      .settings = { { "Low Boost", "7" }, { "Mid Cut", "5" }, { "High Boost", "5" } },
      .limitDb = -35.0 },
    { .name = "Rtv2c",
      .rackIdentifier = Rack::FXIdentifier::tubeProgramEq,
      .settings = { { "Low Boost", "6" }, { "Low Atten", "5" }, { "High Boost", "5" }, { "High Atten", "5" } },
      .limitDb = -45.0 },
};

void expectNoClicks (juce::AudioProcessor& processor, const ClickCase& row, bool (*isTested) (const juce::String& name))
{
    const auto nameOf = [] (const auto* parameter) { return parameter->getName (100).fromLastOccurrenceOf (": ", false, false); };

    for (auto* parameter : processor.getParameters())
        if (const auto setting = row.settings.find (nameOf (parameter)); setting != row.settings.end())
            parameter->setValue (parameter->getValueForText (setting->second));

    for (auto* parameter : processor.getParameters())
    {
        if (! isTested (parameter->getName (100)))
            continue;

        const auto looser = row.looserLimitsDb.find (nameOf (parameter));
        const auto limitDb = looser != row.looserLimitsDb.end() ? looser->second : row.limitDb;
        EXPECT_LT (clickDb (processor, *parameter), limitDb) << parameter->getName (100);
    }
}

class NoControlClicks : public testing::TestWithParam<ClickCase>
{
    TemporaryHome home;
};

}

TEST_P (NoControlClicks, inThePlugIn)
{
    for (const auto& kind : allEffects())
        if (kind.name == juce::String (GetParam().name))
            expectNoClicks (*kind.make(), GetParam(), [] (auto&) { return true; });
}

TEST_P (NoControlClicks, inTheRack)
{
    Rack::RackProcessor rack;
    rack.addEffect (GetParam().rackIdentifier);
    expectNoClicks (rack, GetParam(), [] (auto& name) { return name.startsWith ("FX "); });
}

INSTANTIATE_TEST_SUITE_P (, NoControlClicks, testing::ValuesIn (cases), [] (const auto& row) { return row.param.name; });

}
