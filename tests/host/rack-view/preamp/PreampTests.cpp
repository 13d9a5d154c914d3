/*
 * Checks the preamp tab in both directions. Writes to the fixture's tree must reach the panel, its
 * knobs and its texts, and simulated mouse actions on the view must reach the tree. choose sets up
 * an input and returns the node of its model, which the tests then write to or read from. Controls
 * are looked up by id among those that are shown, so the same id finds a different knob once the
 * model changes. The meters are fed directly through updateMeter and do not pass through the tree.
 */
#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/rack-view/preamp/PreampView.h"
#include "tests/host/support/Controls.h"
#include "tests/support/Mouse.h"
#include "tools/gallery/Witness.h"
#include "tools/gallery/host/HostFixture.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Mirel::Test
{

using namespace PreampLayout;
using PreampModels::corvane, PreampModels::vt57, PreampModels::vt66;
using Vantor::Test::deliverMessages, Vantor::Test::dragIn, Vantor::Test::mouseAt;

class PreampTab : public testing::Test
{
protected:
    // The view needs its size before the mouse can hit anything, and it has to be visible for the
    // searches for shown controls.
    PreampTab()
    {
        view.setSize (width, height);
        view.setVisible (true);
        deliverMessages();
    }

    // Made anew from the input on every call, so it reflects the level and the model that are set
    // at that moment.
    PreampModels::Active getPreamp (int index = 0) const { return PreampModels::Active (fixture.getInput (index)); }

    /** Gives the node of the model. */
    juce::ValueTree choose (int modelId, int kind = InputKind::mic, int index = 0) const
    {
        // The level is set first because getPreamp reads the input as it stands when called.
        fixture.getInput (index).setProperty (Id::analogRefLevel, kind, nullptr);
        getPreamp (index).getSettings().setProperty (Id::preampModel, modelId, nullptr);
        deliverMessages();
        return getPreamp (index).getModel();
    }

    // Gives -1 when no panel is shown and also when there are several, so two panels on top of
    // each other fail a test too.
    int getShownModel()
    {
        const auto shown = findAllShown<BasePre> (view);
        return shown.size() == 1 ? shown.front()->modelId : -1;
    }

    juce::Slider& getKnob (const juce::String& id) { return findShown<juce::Slider> (view, id); }
    juce::String getText (const juce::String& id) { return findShown<juce::Label> (view, id).getText(); }

    // A distance of 0 is a plain click. The knob's bounds are used as positions in the view, which
    // needs its panel to start at the view's origin.
    void dragUp (const juce::String& id, int distance, juce::ModifierKeys keys = {})
    {
        const auto centre = getKnob (id).getBounds().getCentre();
        dragIn (view, centre, centre.translated (0, -distance), keys);
        deliverMessages();
    }

    Gallery::HostFixture fixture { {} };
    PreampView view { fixture };
};

TEST_F (PreampTab, showsTheModelOfTheSelectedInput)
{
    choose (vt57);
    EXPECT_EQ (getShownModel(), vt57);

    choose (vt66, InputKind::instrument).setProperty (Id::gain, 50.0, nullptr);
    EXPECT_EQ (getShownModel(), vt66);

    fixture.getInput (0).setProperty (Id::analogRefLevel, static_cast<int> (InputKind::plus4dBu), nullptr);
    EXPECT_EQ (getShownModel(), vt66) << "a line level changes nothing";
    EXPECT_EQ (getKnob ("Preamp Gain").getValue(), 0.5);

    // The second input of a stereo pair is selected, so its label and its gain must appear. The
    // text is rounded to whole numbers: 41.6 becomes "42".
    choose (corvane, InputKind::mic, 1).setProperty (Id::gain, 41.6, nullptr);
    fixture.linkChannel ({ .index = 0, .isStereo = true });
    fixture.application.setProperty (Id::selectedChannel, 1, nullptr);
    EXPECT_EQ (getText ("Preamp Input"), "IN2");
    EXPECT_EQ (getText ("Preamp Gain Value"), "42");

    choose (8, InputKind::mic, 1);
    EXPECT_TRUE (findAllShown<BasePre> (view).empty()) << "the preamp of another interface";

    choose (vt57, InputKind::mic, 1);
    fixture.linkChannel ({});
    EXPECT_EQ (getShownModel(), vt57) << "the last view stays";
}

// Only state 1 leaves the knob free. getComponentAt gives the frontmost component, so the overlay
// has to lie above the panel and catch the mouse.
TEST_F (PreampTab, isCoveredUnlessAllEffectsAreEnabled)
{
    for (const auto state : { 0, 1, 2 })
    {
        fixture.application.setProperty (Id::fxInstancesDisabledState, state, nullptr);
        EXPECT_EQ (dynamic_cast<Overlay*> (view.getComponentAt (CDMP::gainKnob.getCentre())) != nullptr, state != 1) << state;
    }
}

// The model is found on the input when the settings have none, and reading it there must not copy
// it down into them.
TEST_F (PreampTab, takesAModelFromAboveTheSettingsAndLeavesItThere)
{
    auto settings = getPreamp().getSettings();
    settings.removeProperty (Id::preampModel, nullptr);
    fixture.getInput (0).setProperty (Id::preampModel, static_cast<int> (vt66), nullptr);

    EXPECT_EQ (getShownModel(), vt66);
    EXPECT_FALSE (settings.hasProperty (Id::preampModel));
}

TEST_F (PreampTab, showsReceivedGainsAndWritesNothingBack)
{
    for (const int modelId : { corvane, vt66, vt57 })
    {
        auto node = choose (modelId);
        const auto range = PreampModels::displayGainRange (modelId, InputKind::mic);

        for (int step = 0; step <= 100; ++step)
        {
            // Walks the range in hundredths, and the knob has to stand at the same fraction: a
            // quarter of the way gives 0.25.
            const auto gain = range.getStart() + range.getLength() * (step / 100.0);
            node.setProperty (Id::gain, gain, nullptr);
            deliverMessages();

            // Compared exactly, since a knob that wrote its own rounded value back would differ in
            // the last digits.
            ASSERT_EQ (static_cast<double> (node[Id::gain]), gain);
            ASSERT_NEAR (getKnob ("Preamp Gain").getValue(), step / 100.0, 1.0e-6);

            // On these two models the picture follows the knob in hundredths, so step 37 shows
            // frame 37.
            if (modelId != corvane)
            {
                ASSERT_EQ (findShown<PreampKnob> (view, "Preamp Gain").getFrame(), step);
            }
        }
    }
}

TEST_F (PreampTab, knobsAndSwitchesWriteTheirModel)
{
    // Both values are at the bottom of their scales, so half the travel ends in the middle: the
    // gain goes from 20 to 50 and the level from -60 to -15.
    auto node = choose (vt66).setProperty (Id::gain, 20.0, nullptr).setProperty (Id::outputLevel, -60.0, nullptr);
    dragUp ("Preamp Gain", 125); // half of the travel
    dragUp ("Output Level", 125);
    press (view, "Low Impedance");
    press (view, "Gain Link");

    EXPECT_NEAR (static_cast<double> (node[Id::gain]), 50.0, 1.0e-4);
    EXPECT_NEAR (static_cast<double> (node[Id::outputLevel]), -15.0, 1.0e-4);
    EXPECT_EQ (getKnob ("Preamp Gain").getTextFromValue (0.5), "50.00");
    EXPECT_EQ (getKnob ("Output Level").getTextFromValue (0.5), "-15.00");
    // Compares the type as well: the switches write a bool, while the pad below writes the integer
    // 1.
    EXPECT_TRUE (node[Id::impedance].equalsWithSameType (true));
    EXPECT_TRUE (node[Id::gainLink].equalsWithSameType (true));

    node.setProperty (Id::outputLevel, -12.0, nullptr);
    // The level's scale is not straight. With -60 at the bottom and -15 in the middle, a straight
    // one would put -12 at frame 53.
    EXPECT_EQ (findShown<PreampKnob> (view, "Output Level").getFrame(), 55);

    // Makes the variable refer to the other model's node and leaves the first node unchanged. The
    // gain link that was switched on there must not show here.
    node = choose (vt57);
    EXPECT_FALSE (findShown<juce::Button> (view, "Gain Link").getToggleState());
    dragUp ("Preamp Pad", 40);
    EXPECT_TRUE (node[Id::pad].equalsWithSameType (1));
}

// Presses a knob, changes the model or the level under it, and then moves 200 pixels up. The knob
// is still used after the change, so the view has to keep the old panel alive.
TEST_F (PreampTab, aDragDoesNotGoOnInAnotherModelOrAtAnotherLevel)
{
    for (const auto& [modelId, kind] : { std::pair<int, int> { corvane, InputKind::mic }, { vt66, InputKind::instrument } })
    {
        choose (vt66);
        auto& knob = getKnob ("Preamp Gain");
        knob.mouseDown (mouseAt (knob, { 50.0f, 50.0f }));
        choose (modelId, kind);

        // Starts watching after choose, whose own writes would otherwise be counted.
        Gallery::Witness witness;
        witness.watch (fixture.root);
        knob.mouseDrag (mouseAt (knob, { 50.0f, -150.0f }, { 50.0f, 50.0f }));
        knob.mouseUp (mouseAt (knob, { 50.0f, -150.0f }, { 50.0f, 50.0f }));
        deliverMessages();
        EXPECT_EQ (witness.numWrites, 0) << modelId << " " << kind;
    }
}

TEST_F (PreampTab, onlyAKnobResetsItsValue)
{
    // The value a reset gives depends on the model, the level and the knob: the gain of corvane
    // goes to 25 for a microphone but to 10 for an instrument.
    const struct
    {
        int modelId, kind;
        const char* knob;
        juce::Identifier property;
        double expected;
    } cases[] = {
        { corvane, InputKind::mic, "Preamp Gain", Id::gain, 25.0 },
        { corvane, InputKind::instrument, "Preamp Gain", Id::gain, 10.0 },
        { vt66, InputKind::mic, "Preamp Gain", Id::gain, 42.0 },
        { vt66, InputKind::instrument, "Output Level", Id::outputLevel, -12.0 },
        { vt57, InputKind::mic, "Output Level", Id::outputLevel, -2.0 },
        { vt57, InputKind::instrument, "Output Level", Id::outputLevel, -10.0 },
        { vt57, InputKind::mic, "Preamp Pad", Id::pad, 0.0 },
    };

    for (const auto& row : cases)
    {
        SCOPED_TRACE (juce::String (row.modelId) + " " + row.knob);
        // None of the expected values is 1.0, so a reset cannot go unnoticed.
        auto node = choose (row.modelId, row.kind).setProperty (row.property, 1.0, nullptr);
        auto& panel = findShown<BasePre> (view);

        // A double click or an alt-click beside the knobs and a plain click on the knob must all
        // leave the value alone.
        panel.mouseDoubleClick (mouseAt (panel, { 385.0f, 400.0f }));
        dragIn (view, { 385, 400 }, { 385, 400 }, juce::ModifierKeys::altModifier);
        dragUp (row.knob, 0);
        EXPECT_EQ (static_cast<double> (node[row.property]), 1.0);

        dragUp (row.knob, 0, juce::ModifierKeys::altModifier);
        EXPECT_EQ (static_cast<double> (node[row.property]), row.expected);

        node.setProperty (row.property, 1.0, nullptr);
        getKnob (row.knob).mouseDoubleClick (mouseAt (getKnob (row.knob), {}));
        EXPECT_EQ (static_cast<double> (node[row.property]), row.expected);
    }
}

// A level of -18 reads as -15, halfway between the marks for -20 and -10, so the angle for vt66 is
// (0.033 + 0.202) / 2 = 0.1175. Levels below the lowest mark, NaN and infinity leave the needle at
// rest.
TEST_F (PreampTab, needlesReadThreeDecibelsAboveTheLevel)
{
    constexpr struct
    {
        float levelDb, vt66Angle, vt57Angle;
    } cases[] = {
        { 6.0f, 1.628f, 1.545f },
        { -3.0f, 1.059f, 1.017f },
        { -13.0f, 0.202f, 0.195f },
        { -18.0f, 0.1175f, 0.117f }, // halfway between two marks
        { -23.0f, 0.033f, 0.039f },
        { -23.5f, 0.0f, 0.0f },
        { std::numeric_limits<float>::quiet_NaN(), 0.0f, 0.0f },
        { std::numeric_limits<float>::infinity(), 0.0f, 0.0f },
    };

    for (const auto& row : cases)
    {
        for (const int modelId : { vt66, vt57 })
        {
            choose (modelId);
            view.updateMeter ({ .levelDb = row.levelDb });
            EXPECT_NEAR (findShown<VUMeter> (view).getAngle(), modelId == vt66 ? row.vt66Angle : row.vt57Angle, 1.0e-5f) << row.levelDb;
        }
    }
}

TEST_F (PreampTab, theTopLightShowsOnlyAClip)
{
    // Samples one pixel per light, from y = 74 up to y = 2 in steps of 8. That makes ten
    // characters, the lowest light first, and a pixel that has the colour of an unlit light gives
    // a dot.
    const auto getLights = [this] (MeterReading reading) {
        view.updateMeter (reading);
        const auto picture = view.createComponentSnapshot (CDMP::meter);
        juce::String lights;

        for (int y = 74; y > 0; y -= 8)
            lights << (picture.getPixelAt (8, y) == juce::Colour (0xff343336) ? "." : "o");

        return lights;
    };

    choose (corvane);
    // Four and a half of ten lights would be due, and the half is dropped.
    EXPECT_EQ (getLights ({ .levelDb = -25.0f }), "oooo......"); // 0.45 of the scale
    EXPECT_EQ (getLights ({ .levelDb = 3.0f }), "ooooooooo.");
    // The clip lights the top even when the level is too low for the others, while a level of 3
    // without a clip stops at nine.
    EXPECT_EQ (getLights ({ .clip = 1, .levelDb = -70.0f }), ".........o");
}

}
