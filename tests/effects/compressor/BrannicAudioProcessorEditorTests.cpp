/*
 * Exercises the compressor's window together with its processor: what opening it may change, how a
 * chosen style sets the times, the side chain graph, the shared colours and the window's size. The
 * window learns of changed parameters in update(), so tests call it after setting one and before
 * looking at the result. The view and the stored size belong to the processor and outlive a
 * window, and the colour scheme is shared by all windows. One test runs audio on a second thread
 * while windows open and close.
 */
#include "effects/compressor/editor/BrannicAudioProcessorEditor.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "kit/widgets/ColourScheme.h"
#include "platform/Folders.h"
#include "tests/support/MessagePump.h"
#include "tests/support/SineGain.h"
#include "tests/support/StoredWindowSize.h"
#include "tests/support/WindowTest.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace Vantor::Test
{

namespace
{

class BrannicEditor : public WindowTest<BrannicAudioProcessor, BrannicAudioProcessorEditor>
{
protected:
    // The gain knob and the attack fader lie in the same area, on different tabs. A test must
    // click the side chain tab before it uses the knob.
    const juce::Point<int> sideChainTab { 717, 437 }, attackFader { 352, 400 }, gainKnob { 385, 410 };
};

}

TEST_F (BrannicEditor, changesNothingThatIsSavedWhenItOpens)
{
    set (p.style, 2.0f);
    set (p.attack, 3.0f);
    set (p.release, 20.0f); // less than the style's control can show
    processor.setPresetName ("Lost");
    processor.showSideChain = true;
    const auto before = save();

    open();
    window->update();
    // A second update shows whether the first one set off a change that is written later.
    window->update();
    EXPECT_EQ (save(), before);

    // The open window leaves a state that is restored meanwhile unchanged too.
    BrannicAudioProcessor other ({ .name = "Effect" }, makeSound);
    set (other.parameters.style, 0.0f);
    // Not a time that a style would set. The style changes from 2 to 0 along with it, and the
    // window must not take this for a user's choice and overwrite the 77 ms.
    set (other.parameters.attack, 77.0f);
    juce::MemoryBlock state;
    other.getStateInformation (state);
    processor.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    window->update();
    EXPECT_EQ (save(), state);
}

TEST_F (BrannicEditor, givesAChosenStyleItsTimes)
{
    open();
    set (p.attack, 30.0f);

    set (p.style, 1.0f);
    // The new style's times are written here, when the window notices the change, and not by
    // setting the parameter.
    window->update();
    EXPECT_NEAR (p.attack, 11.4f, 0.01f);
    EXPECT_NEAR (p.release, 3.4f, 0.01f);
    EXPECT_TRUE (p.limitsReleaseSlope);
    // This style sets its attack itself, so there is no fader to drag.
    EXPECT_FALSE (hasControlAt (attackFader));
    EXPECT_TRUE (processor.isPresetDirty());

    set (p.style, 2.0f);
    window->update();
    EXPECT_NEAR (p.releaseHold, 100.0f, 0.01f);
    EXPECT_TRUE (hasControlAt (attackFader));

    set (p.style, 0.0f);
    window->update();
    // The 30 ms set before the first change come back, so a style's own times are kept while
    // another one is in use.
    EXPECT_NEAR (p.attack, 30.0f, 0.01f);
}

TEST_F (BrannicEditor, showsTheLimitsOfAChosenStyleAtOnce)
{
    set (p.style, 0.0f);
    open();

    auto& attack = *window->getComponentAt (attackFader);
    attack.setBufferedToImage (true); // keeps its picture until it asks for a repaint

    const auto getInk = [&] {
        // The strip holds the printed limits but not the thumb, so a moved thumb can't change the
        // sum.
        const auto limits = attack.getLocalBounds().withWidth (40); // left of the track
        const auto picture = window->createComponentSnapshot (window->getLocalArea (&attack, limits));
        auto ink = 0.0f;

        for (int y = 0; y < picture.getHeight(); ++y)
            for (int x = 0; x < picture.getWidth(); ++x)
                ink += picture.getPixelAt (x, y).getBrightness();

        return ink;
    };

    const auto before = getInk();
    // With an equal value the slider has no reason of its own to repaint. Its buffered picture
    // stays old unless the window asks for a new one after changing the limits.
    set (p.style, 2.0f); // both styles begin with 10 ms
    window->update();
    EXPECT_NE (getInk(), before);
}

TEST_F (BrannicEditor, dragsTheReleaseOnFromTheStylesOwnTime)
{
    set (p.style, 2.0f);
    set (p.release, 2000.0f);
    open();

    auto& release = dynamic_cast<juce::Slider&> (*window->getComponentAt (430, 400));
    const juce::ModifierKeys keys (juce::ModifierKeys::leftButtonModifier | juce::ModifierKeys::altModifier);
    const juce::Point<float> bottom (50.0f, release.getPositionOfValue (700.0));
    // Alt is among the keys that switch a JUCE slider to velocity mode. The last argument turns
    // that off, so the drag follows the distance moved.
    release.setVelocityModeParameters (1.0, 1, 0.0, false);

    release.mouseDoubleClick (mouseAt (release, bottom));
    // A double click goes from 2000 back to 700 ms, the time that belongs to the style.
    EXPECT_NEAR (p.release, 700.0f, 0.01f);

    release.mouseDown (mouseAt (release, bottom, keys));
    release.mouseDrag (mouseAt (release, bottom.translated (0.0f, -40.0f), bottom, keys));
    release.mouseUp (mouseAt (release, bottom.translated (0.0f, -40.0f), bottom, keys));
    // The 40 pixels upwards have to count from 700 ms, with no jump back to the 2000 ms set
    // before.
    EXPECT_GT (p.release, 750.0f);
}

TEST_F (BrannicEditor, movesABellByItsHandle)
{
    set (p.filterIsPeak, 1.0f);
    set (p.filterFrequency, 632.0f); // the middle of the graph
    open();
    window->update();
    const auto before = save();
    click (sideChainTab);
    EXPECT_EQ (window->getControlParameterIndex (*window->getComponentAt (gainKnob)), p.filterGain.getParameterIndex());
    EXPECT_EQ (save(), before) << "a look changes nothing";

    // 51 of the 306 pixels that 36 dB take up. The x position stays the same, and so must the
    // frequency.
    drag ({ 385, 153 }, { 385, 102 }); // up by a sixth of 36 dB
    EXPECT_NEAR (p.filterGain, 6.0f, 0.1f);
    EXPECT_NEAR (p.filterFrequency, 632.0f, 1.0f);
    EXPECT_EQ (p.selectedBand.get(), 1.0f);

    // The next window shows the same view.
    window.reset();
    open();
    EXPECT_EQ (window->getControlParameterIndex (*window->getComponentAt (gainKnob)), p.filterGain.getParameterIndex());
}

TEST_F (BrannicEditor, drawsTheSideChainAsItSounds)
{
    set (p.filterIsPeak, 1.0f);
    set (p.filterGain, 12.0f);
    set (p.highPassIsOn, 1.0f);
    // Listening puts the side chain on the output, where sineGainDb() can measure it.
    set (p.sideChainListen, 1.0f);
    // The response of a digital filter depends on the sample rate, so the processor gets one
    // before the graph is drawn.
    processor.setRateAndBufferSizeDetails (48000.0, 512);
    open();
    click (sideChainTab);

    for (const auto solo : { 0.0f, 1.0f })
    {
        set (p.solo, solo);
        window->update();

        for (const auto frequency : { 50.0, 200.0, 2000.0 })
        {
            // The response is a complex number. Its magnitude is the gain, which the next line
            // turns into dB.
            const auto drawn = std::abs (findDescendant<EqualiserView> (*window)->getTotalResponse (frequency));
            EXPECT_NEAR (sineGainDb (processor, frequency), 20.0 * std::log10 (drawn), 0.01) << frequency;
        }
    }
}

TEST_F (BrannicEditor, letsTheGainOfAnOldBellDecideItsQ)
{
    // This parameter is looked up by its ID and selects the old kind of bell, whose range of Q
    // moves with its gain.
    set (*processor.parameterState.getParameter ("ParameterID_Voicing"), 1.0f);
    set (p.filterIsPeak, 1.0f);
    set (p.filterFrequency, 632.0f);
    set (p.filterQ, 0.6f); // in the middle of 0.108 to 1.08
    open();
    click (sideChainTab);

    drag ({ 385, 153 }, { 385, 51 }); // to 12 dB, where 0.189 to 1.89 are the limits
    // The Q keeps its place within the limits. 0.6 is about half way from 0.108 to 1.08, and half
    // way from 0.189 to 1.89 is about 1.05. The tolerance lets it round to 1.0 or 1.1.
    EXPECT_NEAR (p.filterQ, 1.05f, 0.051f); // in steps of 0.1
}

TEST_F (BrannicEditor, sharesItsColourSchemeWithOtherWindows)
{
    BrannicAudioProcessor second ({ .name = "Effect" }, makeSound);
    open();
    EXPECT_EQ (colourAt (*window, 3, 320), juce::Colour (0xff333338));

    BrannicAudioProcessorEditor other (second);
    click ({ 585, 496 });
    // The click was in the first window, so the other one takes on the new colours when it
    // updates.
    other.update();

    for (auto* shown : { window.get(), &other })
        EXPECT_EQ (colourAt (*shown, 3, 320), juce::Colour (0xffd3d7d8));

    window.reset();
    open();
    EXPECT_EQ (colourScheme, 1);
    // Also leaves the shared scheme as it was found, since the test began by expecting the dark
    // colours.
    click ({ 631, 496 });
    EXPECT_EQ (colourScheme, 0);
}

TEST_F (BrannicEditor, opensAndClosesWhileAudioRuns)
{
    // The sanitisers tell whether the threads disturb each other.
    std::atomic<bool> isDone { false };
    processor.prepareToPlay (48000.0, 64);

    std::thread audioThread ([&] {
        juce::AudioBuffer<float> audio (2, 64);
        juce::MidiBuffer midi;
        // A fixed seed makes the sequence of values the same in every run.
        juce::Random random (1);

        while (! isDone)
        {
            for (int i = 0; i < 64; ++i)
                audio.setSample (0, i, random.nextFloat());

            set (p.threshold, -50.0f * random.nextFloat());
            // Any of the styles 0 to 2. The window may answer such a change by writing times while
            // the audio thread is processing.
            set (p.style, static_cast<float> (random.nextInt (3)));
            processor.processBlock (audio, midi);
        }
    });

    for (int i = 0; i < 20; ++i)
    {
        // Switches between the two views from one window to the next, so both get opened and
        // painted while audio runs.
        processor.showSideChain = i % 2 == 1;
        open();
        window->update();
        colourAt (*window, 0, 0);
        deliverMessages();
    }

    // The thread uses the flag and the processor by reference, so it must have ended before the
    // test returns.
    isDone = true;
    audioThread.join();
}

TEST_F (BrannicEditor, hasASensibleSize)
{
    // The shown height is the stored one plus 57, so 468 becomes 525 and 500 becomes 557. Sizes
    // that make no sense give the same window as 770 x 468.
    for (const auto& [stored, shown] : { std::pair<juce::Point<int>, juce::Point<int>> { { 770, 468 }, { 770, 525 } },
                                         { { 900, 500 }, { 900, 557 } },
                                         { { 0, 0 }, { 770, 525 } },
                                         { { -5, 100000 }, { 770, 525 } } })
    {
        storeWindowSize (processor, stored);
        open();
        EXPECT_EQ (juce::Point<int> (window->getWidth(), window->getHeight()), shown);
        // Showing a corrected size must not write it back, or opening a window would change the
        // saved state.
        EXPECT_EQ (processor.getWindowSize(), stored);
    }
}

TEST_F (BrannicEditor, isCoveredUntilTheHostHasTakenItIn)
{
    const auto library = Platform::pluginFolder().getChildFile ("VST").getChildFile ("Brannic.so");
    BrannicAudioProcessor hosted ({ .name = "Effect", .library = library }, makeSound);
    BrannicAudioProcessorEditor rackWindow (hosted);
    rackWindow.setVisible (true);
    // getComponentAt() gives the topmost component, so an overlay hides the fader below it.
    const auto isCovered = [&] { return dynamic_cast<Overlay*> (rackWindow.getComponentAt (attackFader)) != nullptr; };

    // In a rack the window has no extra 57 pixels, and the attempt to resize it has no effect on
    // its width.
    EXPECT_EQ (rackWindow.getHeight(), 468);
    rackWindow.setSize (800, 600);
    EXPECT_EQ (rackWindow.getWidth(), 770);
    EXPECT_TRUE (isCovered());

    const auto command = HostLink::makeCommand ("host", false);
    // The link command tells the effect that its host has taken it in. The cover goes with the
    // next update.
    hosted.setStateInformation (command.getData(), static_cast<int> (command.getSize()));
    rackWindow.update();
    EXPECT_FALSE (isCovered());
}

}
