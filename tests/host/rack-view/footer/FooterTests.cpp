#include "glue/device/EffectTypes.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/meter/MeterScale.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/rack-view/footer/FooterComponent.h"
#include "tests/host/support/Controls.h"
#include "tests/support/Mouse.h"
#include "tools/gallery/host/HostFixture.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Mirel::Test
{

using Gallery::HostFixture;
using Vantor::Test::mouseAt;
using Vantor::Test::waitUntil;

class Footer : public testing::Test
{
protected:
    Footer() { host.addEffects (Rack::monitor, { EffectType::modernCompressor }); }

    void open()
    {
        footer.emplace (host);
        footer->setSize (770, 111);
    }

    juce::ComboBox& getLinkBox() { return findShown<juce::ComboBox> (*footer); }

    HostFixture host { {} };
    std::optional<FooterComponent> footer;
};

TEST_F (Footer, offersTheInputsThatHaveEffects)
{
    for (int i = 4; i < 10; ++i)
        host.getInput (i).removeChild (host.getInput (i).getChildWithName (Id::FX), nullptr);

    open();
    auto& box = getLinkBox();
    juce::StringArray items;

    for (int i = 0; i < box.getNumItems(); ++i)
        items.add (box.getItemText (i));

    EXPECT_EQ (items.joinIntoString (", "), "None, Analog IN 1, Analog IN 2, Optical IN 1, Optical IN 2, Analog IN 1-2, Optical IN 1-2");
    EXPECT_EQ (box.getText(), "Analog IN 1");

    Vantor::Test::deliverMessages();
    host.getInput (3).setProperty (Id::isAvailable, false, nullptr);
    EXPECT_TRUE (waitUntil ([&] { return ! box.isItemEnabled (5); }));

    box.setSelectedId (7, juce::sendNotificationSync);
    EXPECT_EQ (host.getLink().toLinkValue(), -3);
    box.setSelectedId (1, juce::sendNotificationSync);
    EXPECT_FALSE (host.getLink().isChannel());

    host.isChanging = true;
    host.sendSynchronousChangeMessage();
    EXPECT_EQ (box.getText(), "Previously Linked*");
}

TEST (FooterControls, followDeviceLinkTabAndRack)
{
    const struct
    {
        HostFixture::Setup setup;
        bool hasEffect = true, isInControlApplication = false;
        const char* shown;
    } cases[] = {
        { .shown = "Channel Link, Mixer 2, DSP Load, Input Trim" },
        { .hasEffect = false, .shown = "Channel Link, Mixer 2, DSP Load" },
        { .isInControlApplication = true, .shown = "DSP Load, Input Trim" },
        { .setup = { .linkValue = 0 }, .shown = "Channel Link, DSP Load, Input Trim" },
        { .setup = { .visibleTab = HostModel::preampTab }, .shown = "Channel Link, Mixer 2" },
        { .setup = { .model = InterfaceModel::pellin3 }, .shown = "Input Trim" },
        { .setup = { .model = 0 }, .shown = "Input Trim" },
    };

    for (const auto& row : cases)
    {
        HostFixture host (row.setup);
        host.application.setProperty (Id::hostIsKestrel, row.isInControlApplication, nullptr);
        FooterComponent footer (host);
        juce::StringArray shown;

        if (row.hasEffect)
            host.addEffects (Rack::monitor, { EffectType::modernEq });

        for (const auto* id : { "Channel Link", "Mixer 2", "DSP Load", "Input Trim" })
            if (isShown (footer, id))
                shown.add (id);

        EXPECT_EQ (shown.joinIntoString (", "), row.shown);
    }
}

TEST_F (Footer, keepsTheChoiceOfMixerUnlessTheInterfaceLacksIt)
{
    open();
    press (*footer, "Mixer 2");
    press (*footer, "Mixer 2");
    EXPECT_TRUE (findShown<juce::Button> (*footer, "Mixer 2").getToggleState());

    const auto device = std::exchange (host.device, {});
    open();
    EXPECT_EQ (host.application[Id::selectedMixer], juce::var (1));

    device.getChildWithName (Id::mixers).removeChild (1, nullptr);
    host.device = device;
    host.sendSynchronousChangeMessage();
    EXPECT_EQ (host.application[Id::selectedMixer], juce::var (0));
    EXPECT_FALSE (isShown (*footer, "Mixer 1"));
}

TEST_F (Footer, roundsTheLoad)
{
    open();
    const auto& load = findShown<DSPOverload> (*footer);

    const std::pair<double, const char*> loads[] = {
        { 37.5, "38% 4" },
        { 36.5, "36% 4" },
        { 35.0, "35% 4" },
        { 34.0, "34% 3" },
        { -5.0, "0% 0" },
        { 250.0, "100% 10" },
        { std::numeric_limits<double>::quiet_NaN(), "0% 0" },
    };

    for (const auto& [percent, shown] : loads)
    {
        host.device.setProperty (Id::dspLoadPercentage, percent, nullptr);
        EXPECT_EQ (load.getLoadText() + " " + juce::String (load.getNumLitSegments()), shown);
    }
}

TEST (TrimControl, pointsAtItsMarks)
{
    TrimControl trim ("IN", "Input Trim");
    trim.setSize (74, 92);

    for (const auto db : { 10.0, 0.0, -20.0 })
    {
        trim.setTrimValue (db);
        const auto picture = trim.createComponentSnapshot (trim.getLocalBounds());

        // The brightest px of a column near the mark of this level, which lies beside the white groove of the cap.
        const auto findBrightest = [&] (int x) {
            const auto expected = 20 + static_cast<int> ((10.0 - db) * 63.0 / 30.0);
            auto brightest = expected - 3;

            for (int y = brightest; y <= expected + 3; ++y)
                if (picture.getPixelAt (x, y).getPerceivedBrightness() > picture.getPixelAt (x, brightest).getPerceivedBrightness())
                    brightest = y;

            return brightest;
        };

        EXPECT_EQ (findBrightest (24), findBrightest (15)) << db;
    }
}

TEST_F (Footer, hasTrimsThatFollowTheRackAndSetIt)
{
    open();
    auto rack = host.getRack (Rack::monitor);

    for (const auto& [db, readout] : { std::pair { 9.99, "+9" }, { -0.5, "0" }, { -19.9, "-19" }, { 1.0, "+1" }, { 40.0, "+10" } })
    {
        rack.setProperty (Id::outputTrim, db, nullptr);
        EXPECT_EQ (findShown<juce::Label> (*footer, "Output Trim Readout").getText(), readout);
        EXPECT_EQ (rack[Id::outputTrim], juce::var (db));
    }

    auto& slider = findShown<juce::Slider> (*footer, "Input Trim");
    slider.mouseDown (mouseAt (slider, { 7.0f, 79.0f }));
    EXPECT_EQ (rack[Id::inputTrim], juce::var (-20.0));
    EXPECT_EQ (host.numOpenGestures, 1);

    footer.reset();
    EXPECT_EQ (host.numOpenGestures, 0);
}

TEST_F (Footer, hasMetersThatFallSlowlyAndMissNoOverload)
{
    host.peaks[0] = 2.0f; // from before the window
    open();

    auto& meter = findShown<Meter> (*footer);
    auto time = MeterLogic::Clock::now();

    const auto pass = [&] (int milliseconds) {
        for (int passed = 0; passed < milliseconds; passed += 50)
            footer->updateMeters (time += std::chrono::milliseconds (50));
    };

    const auto countRows = [&] (const auto& isCounted) {
        const auto image = meter.createComponentSnapshot (meter.getLocalBounds());
        int count = 0;

        for (int y = 0; y < image.getHeight(); ++y)
            count += isCounted (image.getPixelAt (2, y)) ? 1 : 0;

        return count;
    };

    const auto getBar = [&] { return countRows ([] (auto colour) { return colour.getGreen() > 0x90 && colour.getBlue() > 0x80; }); };
    const auto hasMark = [&] { return countRows ([] (auto colour) { return colour == HostPalette::attention; }) > 0; };
    const auto isClipping = [&] { return Vantor::Test::colourAt (meter, 2, 2) != HostPalette::outline; };
    constexpr auto length = 63.0f;

    host.peaks[0] = 0.5f;
    pass (50);
    EXPECT_NEAR (getBar(), length * meterScaleFromDecibels (-6.0), 1.5);
    EXPECT_FALSE (isClipping());

    pass (1000);
    EXPECT_NEAR (getBar(), length * meterScaleFromDecibels (-26.0), 1.0);
    pass (900);
    EXPECT_EQ (Vantor::Test::colourAt (meter, 2, 72 - 56 - 1), HostPalette::attention);
    pass (3000);
    EXPECT_FALSE (hasMark());

    host.peaks[0] = 1.01f;
    pass (1950);
    EXPECT_TRUE (isClipping());
    pass (150);
    EXPECT_FALSE (isClipping());
}

}
