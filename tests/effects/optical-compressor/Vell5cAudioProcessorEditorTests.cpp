/*
 * Plays tones through the compressor, lets the needle move in simulated time and checks its angle,
 * lamp and light. The fixture's processor gets the audio, while open() can attach the window to
 * another instance. After a change the window has to be updated and the needle advanced before its
 * angle counts, which wait() does, and play() ends with a short wait() of its own.
 */
#include "effects/optical-compressor/editor/Vell5cAudioProcessorEditor.h"

#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "effects/optical-compressor/Vell5cSound.h"
#include "platform/Folders.h"
#include "tests/support/EffectTest.h"
#include "tests/support/StoredWindowSize.h"
#include "tests/support/WindowClicks.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

// Angles of the needle: atRest is where it falls without any output, and noReduction is where it
// stands while it shows a reduction of nothing.
constexpr auto atRest = -54.6f, noReduction = 18.5f;
const juce::Point<int> leftSwitch { 152, 266 }, meterFace { 384, 150 };

class Vell5cEditor : public EffectTest<Vell5cAudioProcessor>
{
protected:
    void open (Vell5cAudioProcessor& effect)
    {
        effect.prepareToPlay (48000.0, 480);
        window = std::make_unique<Vell5cAudioProcessorEditor> (effect);
        window->setVisible (true);
    }

    NeedleMeter& needle() { return dynamic_cast<NeedleMeter&> (*window->getComponentAt (meterFace)); }

    /** Plays a tone of 1 kHz, and returns the peak of its last block in dBFS. */
    float play (float levelDb, int milliseconds)
    {
        juce::AudioBuffer<float> block (2, 480);
        juce::MidiBuffer midi;

        // One block is 10 ms at 48 kHz. A step of 7.5 degrees gives 48 samples per period, so a
        // block holds ten whole periods and the tone runs on smoothly from block to block.
        for (int passed = 0; passed < milliseconds; passed += 10)
        {
            for (int i = 0; i < 480; ++i)
                block.setSample (0, i, std::sin (juce::degreesToRadians (7.5f * static_cast<float> (i))));

            block.copyFrom (1, 0, block, 0, 0, 480);
            block.applyGain (juce::Decibels::decibelsToGain (levelDb));
            processor.processBlock (block, midi);
        }

        wait (50);
        return juce::Decibels::gainToDecibels (block.getMagnitude (0, 0, 480));
    }

    void wait (int milliseconds)
    {
        window->update();

        // No real time passes. The needle is told of 50 ms per step, so 2500 ms are 50 steps.
        for (int passed = 0; passed < milliseconds; passed += 50)
            needle().advance (50);
    }

    // As a member of the derived class it is destroyed before the processor of the base class, to
    // which the editor refers.
    std::unique_ptr<Vell5cAudioProcessorEditor> window;
};

}

TEST_F (Vell5cEditor, showsTheOutputAndFallsBackWithoutAudio)
{
    open (processor);
    // Measures the gain first, then corrects the input by it, so that the second tone leaves at -6
    // dBFS whatever the gain is.
    const auto gainDb = play (-6.0f, 300) + 6.0f;
    ASSERT_NEAR (play (-6.0f - gainDb, 1000), -6.0f, 0.02f);
    EXPECT_NEAR (needle().getAngle(), -3.0f, 0.2f);
    EXPECT_FALSE (needle().isPeakLampOn());

    play (-1.0f, 100);
    EXPECT_TRUE (needle().isPeakLampOn());
    clickAt (*window, meterFace);
    wait (50);
    EXPECT_FALSE (needle().isPeakLampOn());

    wait (2500);
    EXPECT_EQ (needle().getAngle(), atRest);
}

TEST_F (Vell5cEditor, showsTheReduction)
{
    set (p.peakReduction, 5.0f);
    open (processor);
    clickAt (*window, leftSwitch);
    wait (50);
    EXPECT_EQ (needle().getAngle(), noReduction);

    play (-10.0f, 5000);
    EXPECT_NEAR (needle().getAngle(), -46.0f, 0.5f);
}

TEST_F (Vell5cEditor, neverShowsAReductionAsAnOutputLevel)
{
    set (p.meterShowsOutput, 0.0f);
    open (processor);
    play (-40.0f, 100);

    // The last value measured is a reduction near 0 dB. Read as an output level it would throw the
    // needle far up, so without new audio the needle must go to rest.
    clickAt (*window, leftSwitch);
    wait (200);
    EXPECT_EQ (needle().getAngle(), atRest);
}

TEST_F (Vell5cEditor, opensUnlitWhileBypassed)
{
    set (p.bypass, 1.0f);
    open (processor);
    EXPECT_FALSE (needle().isLit());

    set (p.bypass, 0.0f);
    wait (50);
    EXPECT_TRUE (needle().isLit());
}

TEST_F (Vell5cEditor, hasTheColourOfTheSillWhereItIsLargerThanItsPlate)
{
    // Stored before the window opens, so that the editor finds the size when it is built.
    storeWindowSize (processor, { 900, 600 });
    open (processor);
    EXPECT_EQ (window->getChildComponent (0)->getBounds(), juce::Rectangle (770, 468));
    // This pixel lies outside the plate of 770 by 468, where only the window's own background is
    // seen.
    EXPECT_EQ (colourAt (*window, 890, 590), juce::Colour (0xff242120));
}

TEST_F (Vell5cEditor, inTheHostIsUncoveredAndTheLeftSwitchBypasses)
{
    const auto library = Platform::pluginFolder().getChildFile ("VST/Effect");
    Vell5cAudioProcessor hosted ({ .name = "Effect", .library = library }, makeSound);
    open (hosted);
    EXPECT_EQ (needle().getAngle(), noReduction);

    clickAt (*window, leftSwitch);
    EXPECT_TRUE (hosted.parameters.bypass.get());
    EXPECT_TRUE (hosted.parameters.meterShowsOutput.get());
    // The processor is a local variable here and ends before the fixture does, so its editor has
    // to go first.
    window.reset();
}

}
