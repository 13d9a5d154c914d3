/*
 * Drives the windows of two equalisers with clicks and wheel turns, and reads the outcome from the
 * parameters. Opened builds an effect with its window, and the path of its library decides whether
 * it counts as hosted by VantorMirel, which gives a different window size and layout. checkDials()
 * goes through both layouts and finds the dials by their component IDs, while the later tests
 * click at fixed pixels. After a parameter or state is changed from outside, update() has to run
 * before the window is used or measured.
 */
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "kit/effect/editor/EffectEditor.h"
#include "platform/Folders.h"
#include "tests/support/StoredWindowSize.h"
#include "tests/support/TemporaryHome.h"
#include "tests/support/WindowClicks.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

/** An equaliser with its open window, on its own or as VantorMirel's copy. */
template <typename Processor>
struct Opened
{
    // The hosted copy lies in the VST folder inside the plugin folder, the other one beside the
    // plugin folder.
    explicit Opened (bool isHosted)
        : effect ({ .name = "Eq", .version = "3.2.1", .library = Platform::pluginFolder().getChildFile (isHosted ? "VST/Eq" : "../Eq") }, nullptr)
    {
        window->setVisible (true);
    }

    float get (const char* id) { return effect.bindable[id].getValue(); }
    // The dials are direct children of the window's first child, and findChildWithID() looks no
    // deeper than that.
    juce::Component& control (const char* id) { return *window->getChildComponent (0)->findChildWithID (id); }

    // The effect must be declared before the window: it creates the editor, and members are
    // destroyed in reverse order, so the editor goes first.
    Processor effect;
    std::unique_ptr<EffectEditor> window { dynamic_cast<EffectEditor*> (effect.createEditor()) };
};

struct DialRow
{
    // Serves both as the component ID of the dial and as the key of its parameter.
    const char* id;
    int numFigures = 11;
    // In degrees to either side of the top, so the figures spread over twice this angle.
    float endAngle = 155.0f;
    bool takesWheel = true;
};

template <typename Processor>
void checkDials (std::initializer_list<DialRow> rows)
{
    for (const auto isHosted : { false, true })
    {
        Opened<Processor> eq (isHosted);

        for (const auto& row : rows)
        {
            SCOPED_TRACE (juce::String (row.id) + (isHosted ? ", hosted" : ", wide"));
            const auto centre = eq.control (row.id).getBounds().getCentre();

            // Near both edges of each figure, so that no neighbour lies over it. The last click leaves the dial at 0.
            for (int figure = row.numFigures; --figure >= 0;)
            {
                for (const auto radius : { 43.0f, 50.0f })
                {
                    const auto position = static_cast<float> (figure) / static_cast<float> (row.numFigures - 1);
                    // Angles run clockwise from the top. With 11 figures and 155 degrees, figure 0
                    // is at -155, figure 5 at 0 and figure 10 at 155, which puts neighbours 31
                    // degrees apart.
                    const auto angle = juce::degreesToRadians ((2.0f * position - 1.0f) * row.endAngle);
                    const auto isEnd = figure == 0 || figure == row.numFigures - 1;
                    // The dial starts at another value than the one clicked, so a click that does
                    // nothing is noticed. 1 and 2 are within reach even of a dial with three
                    // figures.
                    eq.effect.bindable[row.id].setValue (figure == 1 ? 2.0f : 1.0f);
                    eq.window->update();

                    clickAt (*eq.window, centre.getPointOnCircumference (radius, angle).roundToInt());
                    // The two end figures have to give their value exactly, the ones between may
                    // be off by 0.11.
                    EXPECT_NEAR (eq.get (row.id), figure, isEnd ? 0.0 : 0.11) << "at radius " << radius;
                }
            }

            // The dial is at its lowest figure here, so it has room to rise if it takes the wheel.
            const auto before = eq.get (row.id);
            turnWheelAt (*eq.window, centre);
            EXPECT_EQ (eq.get (row.id) > before, row.takesWheel);
        }
    }
}

class TubeEqWindow : public testing::Test
{
    TemporaryHome home;
};

}

TEST_F (TubeEqWindow, everyPrintedNumberIsAButton)
{
    checkDials<Kln4AudioProcessor> ({
        { .id = "LowBoost" },
        { .id = "MidCut" },
        { .id = "HighBoost", .takesWheel = false },
        { .id = "LowFrequency", .numFigures = 5, .endAngle = 60.0f, .takesWheel = false },
        { .id = "MidCutFrequency", .takesWheel = false },
        { .id = "HighBoostFrequency", .numFigures = 5, .endAngle = 60.0f },
    });

    checkDials<Rtv2cAudioProcessor> ({
        { .id = "LowBoost" },
        { .id = "LowAtten" },
        { .id = "HighBoost" },
        { .id = "HighAtten" },
        { .id = "HighBandwidth" },
        { .id = "LowFrequency", .numFigures = 4, .endAngle = 50.0f, .takesWheel = false },
        { .id = "HighBoostFrequency", .numFigures = 7, .endAngle = 90.0f, .takesWheel = false },
        { .id = "HighAttenFrequency", .numFigures = 3, .endAngle = 50.0f, .takesWheel = false },
    });
}

// checkDials() asks each dial for its position and would follow one that has moved. The fixed
// pixels here pin the layout itself.
TEST_F (TubeEqWindow, theWidePanelsHaveTheirControlsWhereTheyBelong)
{
    Opened<Kln4AudioProcessor> midRange (false);
    clickAt (*midRange.window, { 346, 88 });
    EXPECT_NEAR (midRange.get ("LowBoost"), 8.0, 1.0e-4);

    Opened<Rtv2cAudioProcessor> program (false);
    clickAt (*program.window, { 651, 188 });
    EXPECT_EQ (program.effect.parameters.highBoostFrequency.getCurrentValueAsText(), "16 kHz");

    auto* version = dynamic_cast<juce::TooltipClient*> (program.window->getComponentAt (865, 288));
    // The next line uses the pointer, so the test has to stop here if it is null.
    ASSERT_NE (version, nullptr);
    EXPECT_EQ (version->getTooltip(), "Version: 3.2.1");
}

TEST_F (TubeEqWindow, keepsItsSizeWhateverTheStateSays)
{
    Opened<Kln4AudioProcessor> hosted (true), alone (false);
    EXPECT_EQ (hosted.window->getLocalBounds(), juce::Rectangle (770, 468));

    // The first size is the hosted window's own, the second one differs from both layouts. Neither
    // may carry over to the wide window through the saved state.
    for (const auto size : { juce::Point (770, 468), juce::Point (1000, 600) })
    {
        juce::MemoryBlock state;
        storeWindowSize (hosted.effect, size);
        hosted.effect.getStateInformation (state);
        alone.effect.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
        alone.window->update();
        EXPECT_EQ (alone.window->getLocalBounds(), juce::Rectangle (935, 230));
    }
}

TEST_F (TubeEqWindow, switchingThePowerOffBypassesAndChangesThePreset)
{
    Opened<Rtv2cAudioProcessor> eq (true);
    eq.window->update();
    // A preset that was changed before the click would make the later check meaningless.
    ASSERT_FALSE (eq.effect.isPresetDirty());

    clickAt (*eq.window, { 631, 255 });
    eq.window->update();
    EXPECT_TRUE (eq.effect.parameters.bypass.get());
    EXPECT_TRUE (eq.effect.isPresetDirty());
    // The switch shows power while its parameter is bypass, so off means true. The window must
    // still report that parameter's index for the switch.
    EXPECT_EQ (eq.window->getControlParameterIndex (*eq.window->getComponentAt (631, 255)), 0);
}

}
