#include "glue/tree/Identifiers.h"
#include "host/Components/DialogComponent.h"
#include "host/Components/meter/Meter.h"
#include "host/Components/meter/MeterScale.h"
#include "host/Components/strip/Volume.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/model/PropertyAttachment.h"
#include "host/rack-view/footer/GainMarkings.h"
#include "tests/host/support/Controls.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

#include <initializer_list>
#include <limits>

namespace Vantor::Mirel::Test
{

using Vantor::Test::colourAt;
using Vantor::Test::deliverMessages;

TEST (PropertyAttachment, showsWhatArrivesWithoutWritingItBack)
{
    juce::ValueTree node ("input", { { Id::gain, 41.4 } }, { { "below", { { Id::gain, 1.0 } } } });
    juce::Slider slider;
    slider.setRange (0.0, 75.0, 1.0);

    PropertyAttachment gain (Id::gain, [&] (const auto& value) { slider.setValue (value, juce::sendNotificationSync); });
    slider.onValueChange = [&] { gain.write (slider.getValue()); };
    gain.attachTo (node);
    node.setProperty (Id::gain, 12.3, nullptr);
    node.getChild (0).setProperty (Id::gain, 2.0, nullptr);

    EXPECT_EQ (slider.getValue(), 12.0);
    EXPECT_EQ (node[Id::gain], juce::var (12.3));

    slider.setValue (30.0, juce::sendNotificationSync);
    EXPECT_EQ (node[Id::gain], juce::var (30.0));
}

TEST (PropertyAttachment, missesNothingWhenItMovesDuringAChange)
{
    juce::ValueTree root ("root", {}, { juce::ValueTree ("first"), juce::ValueTree ("second") });
    juce::ToggleButton button;
    PropertyAttachment mute (Id::mute, button);
    PropertyAttachment mixer (Id::selectedMixer, [&] (const auto& index) { mute.attachTo (root.getChild (index)); });
    mixer.attachTo (root);

    root.setProperty (Id::selectedMixer, 1, nullptr);
    root.getChild (1).setProperty (Id::mute, true, nullptr);
    deliverMessages();
    EXPECT_TRUE (button.getToggleState());

    button.onClick();
    EXPECT_FALSE (root.getChild (1)[Id::mute]);
    EXPECT_FALSE (root.getChild (0).hasProperty (Id::mute));
}

TEST (HostFonts, haveTheirOwnHeights)
{
    const auto kept = getRobotoRegularFont (14);

    for (const auto& [size, height] : { std::pair { 9, 10.0f }, { 11, 12.0f }, { 15, 16.0f }, { 18, 20.0f }, { 24, 26.0f } })
        EXPECT_EQ (getRobotoRegularFont (size).getHeight(), height);

    EXPECT_EQ (kept.getHeight(), 15.0f);
    EXPECT_EQ (kept.getTypefacePtr(), getRobotoRegularFont (9).getTypefacePtr());
}

/** How much of a component's picture is opaque, in px at 100 %. */
double measureInk (juce::Component& component, float scale)
{
    const auto picture = component.createComponentSnapshot (component.getLocalBounds(), false, scale);
    double sum = 0.0;

    for (int y = 0; y < picture.getHeight(); ++y)
        for (int x = 0; x < picture.getWidth(); ++x)
            sum += picture.getPixelAt (x, y).getFloatAlpha();

    return sum / (scale * scale);
}

TEST (Marks, areAsFineAtEveryScale)
{
    VolumeMarkings faderMarks;
    GainMarkings trimMarks (-20, 10, {});
    Meter silentMeter (true);
    faderMarks.setSize (17, 138);
    trimMarks.setSize (20, 63);
    silentMeter.setSize (29, 200);

    for (auto* view : std::initializer_list<juce::Component*> { &faderMarks, &trimMarks, &silentMeter })
        for (const auto scale : { 1.25f, 1.5f, 1.75f })
            EXPECT_NEAR (measureInk (*view, scale) / measureInk (*view, 1.0f), 1.0, 0.05) << typeid (*view).name() << " at " << scale;

    const auto picture = silentMeter.createComponentSnapshot (silentMeter.getLocalBounds(), true, 1.25f);
    EXPECT_LT (picture.getPixelAt (0, 0).getSaturation(), 0.1f); // a mark of no height would be orange
}

TEST (Marks, reachDownToTheFadersEnd)
{
    Volume volume (false);
    volume.setSize (80, 182);
    EXPECT_EQ (colourAt (volume, 36, 152), HostPalette::faderScale);
}

TEST (Meter, placesAnyLevelOnItsScale)
{
    constexpr auto infinity = std::numeric_limits<double>::infinity();

    constexpr struct
    {
        double db, position;
    } levels[] = {
        { .db = 3.0, .position = 1.0 },
        { .db = 1.0e30, .position = 1.0 },
        { .db = -0.9, .position = 1.0 },
        { .db = -1.0, .position = 0.977528 },
        { .db = -6.0, .position = 0.865169 },
        { .db = -24.5, .position = 0.449438 },
        { .db = -25.9, .position = 0.432210 },
        { .db = -54.5, .position = 0.003745 },
        { .db = -54.99, .position = 0.0 },
        { .db = -1.0e30, .position = 0.0 },
        { .db = infinity, .position = 0.0 },
        { .db = -infinity, .position = 0.0 },
        { .db = std::numeric_limits<double>::quiet_NaN(), .position = 0.0 },
    };

    for (const auto& level : levels)
        EXPECT_NEAR (meterScaleFromDecibels (level.db), level.position, 2.0e-6) << level.db;

    for (const auto& [length, numMarks] : { std::pair { 169, 6u }, { 170, 12u }, { 250, 12u }, { 251, 56u } })
        EXPECT_EQ (getMeterMarks (length).size(), numMarks) << length;
}

TEST (Meter, hasAPeakMarkOnlyForAReading)
{
    Meter meter (true);
    meter.setSize (29, 107);

    const auto findMark = [&] (int x) {
        const auto image = meter.createComponentSnapshot (meter.getLocalBounds());

        for (int y = 0; y < meter.getHeight(); ++y)
            if (image.getPixelAt (x, y) == HostPalette::attention)
                return y;

        return -1;
    };

    EXPECT_EQ (findMark (2), -1);

    meter.setSecondReading ({ .clip = 1, .peakDb = -6.0f, .levelDb = -30.0f });
    EXPECT_EQ (findMark (2), -1);
    EXPECT_EQ (findMark (9), 107 - 87 - 1);
    EXPECT_EQ (colourAt (meter, 9, 90), HostPalette::level);
    EXPECT_NE (colourAt (meter, 9, 2), colourAt (meter, 2, 2));

    meter.setSecondReading ({ .peakDb = std::numeric_limits<float>::quiet_NaN(), .levelDb = -70.0f });
    EXPECT_EQ (findMark (9), -1);
    EXPECT_EQ (colourAt (meter, 9, 90), HostPalette::outline);
}

TEST (DialogComponent, letsANoticeWaitForAnAwaitedAnswer)
{
    DialogComponent dialog;
    dialog.setSize (766, 107);
    std::vector<bool> answers;

    const auto second = [&] (bool accepted, bool dontAskAgain) { answers = { accepted, dontAskAgain }; };
    const auto first = [&] (bool, bool) {
        dialog.ask ({ .title = "Second", .noText = "No", .offersDontAskAgain = true, .isAwaited = true, .onResult = second });
    };

    dialog.ask ({ .title = "First", .isAwaited = true, .onResult = first });
    dialog.tell ("Notice", "Text");
    EXPECT_EQ (dialog.getTitle(), "First");
    EXPECT_FALSE (isShown (dialog, "no"));

    press (dialog, "yes");
    EXPECT_TRUE (dialog.isVisible());
    EXPECT_EQ (dialog.getTitle(), "Second");

    press (dialog, "dontAskAgain");
    press (dialog, "no");
    EXPECT_EQ (answers, (std::vector { false, true }));
    EXPECT_EQ (dialog.getTitle(), "Notice");

    press (dialog, "yes");
    EXPECT_FALSE (dialog.isVisible());
}

}
