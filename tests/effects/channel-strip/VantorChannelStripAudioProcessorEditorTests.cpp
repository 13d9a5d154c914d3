/*
 * Operates the channel strip's window as a user or host would and checks the parameters, presets
 * and pixels that result. Clicks go to fixed window positions, while meters, dropdowns and alerts
 * are found by their type. The preset tests write files to the user and shared folders before the
 * window opens. Timers and messages are driven by hand, so what happens at once can be told from
 * what happens later.
 */
#include "effects/channel-strip/editor/VantorChannelStripAudioProcessorEditor.h"

#include "effects/channel-strip/ChannelStripSound.h"
#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "kit/faceplate/controls/ValueEntry.h"
#include "kit/presets/PresetFiles.h"
#include "kit/widgets/ProTools.h"
#include "platform/Folders.h"
#include "platform/MessagePump.h"
#include "tests/support/GestureLog.h"
#include "tests/support/SineGain.h"
#include "tests/support/WindowTest.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

class ChannelStripEditor : public WindowTest<VantorChannelStripAudioProcessor, VantorChannelStripAudioProcessorEditor>
{
protected:
    /** A preset that differs from a new instance in its drive. */
    static void writePreset (const juce::File& folder, const juce::String& fileName, float drive)
    {
        VantorChannelStripAudioProcessor other ({ .name = "Other" }, nullptr);
        set (other.parameters.drive, drive);
        // A failed ASSERT returns from this function alone, which must therefore return void. The
        // calling test goes on.
        ASSERT_TRUE (replaceFile (folder.getChildFile (fileName), other.makePreset ("Other")));
    }

    bool isAsking() { return findDescendant<PluginAlertComponent> (*window)->isVisible(); }

    const juce::File userFolder = userPresetFolderOf ("Corvane ZRV");
    const juce::Point<int> nextArrow { 751, 410 }, yes { 470, 293 }, no { 300, 293 }, dontAskAgain { 320, 338 };
};

}

TEST (GainReductionMeter, lightsASegmentFromEachThreshold)
{
    // The values lie in pairs just below and at a threshold, which shows that a segment lights as
    // soon as its threshold is reached. 2.99 dB gives 3 segments and 3 dB gives 4.
    const std::pair<float, int> rows[] = { { 0.09f, 0 }, { 0.1f, 1 }, { 2.99f, 3 }, { 3.0f, 4 }, { 23.9f, 6 }, { 24.0f, 7 } };

    for (const auto& [reductionDb, numSegments] : rows)
        EXPECT_EQ (GainReductionMeter::countSegments (reductionDb), numSegments) << reductionDb;
}

TEST_F (ChannelStripEditor, showsTheReductionUntilItStops)
{
    // Without equaliser and drive the compressor gets the tone at its plain level of -10 dBFS, 10
    // dB over the threshold.
    set (p.equaliserIsOn, 0.0f);
    set (p.drive, 0.0f);
    set (p.threshold, -20.0f);
    open();
    auto& meter = *findDescendant<GainReductionMeter> (*window);

    sineGainDb (processor, 1000.0, -10.0);
    meter.timerCallback();
    EXPECT_EQ (meter.getLitHeight(), 86);
    // The meter fills from the top: row 77 lies within the 86 lit pixels, row 94 below them.
    EXPECT_GT (colourAt (meter, 9, 77).getRed(), 200);
    EXPECT_LT (colourAt (meter, 9, 94).getRed(), 100);

    // No audio ran since the last callback, so the old peak must not be shown again.
    meter.timerCallback();
    EXPECT_EQ (meter.getLitHeight(), 0);
}

TEST_F (ChannelStripEditor, takesATypedValueAsOneGesture)
{
    open();
    GestureLog log (processor);
    auto& knob = *window->getComponentAt (373, 214);
    auto& entry = *findDescendant<ValueEntry> (knob);

    knob.mouseDoubleClick (mouseAt (knob, { 43.0f, 43.0f }));
    EXPECT_EQ (entry.getText(), "4 kHz");
    entry.insertTextAtCaret ("-1.5k"); // the box accepts no minus sign
    entry.onReturnKey();
    EXPECT_NEAR (p.midFrequency, 1500.0f, 0.01f);
    // One start, one value and one end. A host that records automation sees a single step.
    EXPECT_EQ (log[p.midFrequency], "(v)");

    knob.mouseDoubleClick (mouseAt (knob, { 43.0f, 43.0f }));
    entry.insertTextAtCaret ("300");
    entry.onEscapeKey();
    EXPECT_FALSE (entry.isVisible());
    EXPECT_NEAR (p.midFrequency, 1500.0f, 0.01f);

    click ({ 257, 322 }); // the label of the highest ratio
    EXPECT_EQ (p.ratio.get(), 2.0f);
    EXPECT_EQ (log[p.ratio], "(v)");
}

TEST_F (ChannelStripEditor, loadsTheDefaultPresetOnlyIntoAnUntouchedInstance)
{
    writePreset (userFolder, "Default.ZRV", 3.0f);
    // Gives the drive once messages have been delivered. It is 0.1 in a new instance and 3 in the
    // default preset, so the result tells whether the preset was loaded.
    const auto driveAfterOpening = [this] {
        open();
        EXPECT_NEAR (p.drive, 0.1f, 0.001f) << "a DAW doesn't hear of changes while the window is created";
        Platform::deliverMessagesFor (50);
        return p.drive.get();
    };

    set (p.mix, 50.0f);
    EXPECT_NEAR (driveAfterOpening(), 0.1f, 0.001f) << "automation has touched it";

    // With the mix back at its initial value the instance counts as untouched again, so the values
    // decide and not the fact that one was moved.
    set (p.mix, 100.0f);
    const auto newState = save();
    EXPECT_NEAR (driveAfterOpening(), 3.0f, 0.001f);

    // These are the values of an untouched instance, yet the preset stays out: a restored state
    // counts as a project's own even if nothing in it differs.
    processor.setStateInformation (newState.getData(), static_cast<int> (newState.getSize()));
    EXPECT_NEAR (driveAfterOpening(), 0.1f, 0.001f) << "it comes from a project";
}

TEST_F (ChannelStripEditor, asksBeforeAPresetReplacesUnsavedWork)
{
    writePreset (userFolder, " Warm.ZRV", 3.0f);
    writePreset (Platform::sharedPresetFolder ("Corvane ZRV"), "Not listed.ZRVf", 9.0f);
    open();
    window->update();

    // The window has to see the changed drive before the arrow is clicked, hence the update
    // between them.
    const auto changeAndStep = [this] {
        set (p.drive, 7.0f);
        window->update();
        click (nextArrow);
    };

    changeAndStep();
    EXPECT_TRUE (isAsking());
    click (dontAskAgain);
    click (no);
    // The answer no keeps the work and its unsaved mark, although the box was ticked.
    EXPECT_NEAR (p.drive, 7.0f, 0.001f);
    EXPECT_TRUE (processor.isPresetDirty());

    changeAndStep();
    click (dontAskAgain);
    click (yes);
    EXPECT_NEAR (p.drive, 3.0f, 0.001f);
    EXPECT_EQ (processor.getPresetName(), " Warm");

    // The ticked box now applies, so the step replaces 7 by 3 without a question. It reaches the
    // user's preset again and not the shared file with 9.
    changeAndStep();
    EXPECT_FALSE (isAsking());
    EXPECT_NEAR (p.drive, 3.0f, 0.001f);

    // A box that is disabled opens no menu, which would need a display.
    auto& box = *findDescendant<Dropdown> (*window);
    box.setEnabled (false);
    // This click with its modifiers brings the question back, as the next step shows.
    box.mouseDown (mouseAt (box, {}, juce::ModifierKeys::shiftModifier | juce::ModifierKeys::ctrlAltCommandModifiers));
    changeAndStep();
    EXPECT_TRUE (isAsking());
}

TEST_F (ChannelStripEditor, servesProTools)
{
    // The flag is global, so it is put back at the end of the test, even if an assertion ends it
    // early.
    const juce::ScopedValueSetter<bool> proTools (hostIsProTools(), true);
    open();

    // Alt added to ctrl must not switch the section off. This comes first, while the equaliser is
    // still on.
    click ({ 36, 82 }, juce::ModifierKeys::ctrlModifier | juce::ModifierKeys::altModifier);
    EXPECT_TRUE (p.equaliserIsOn);
    click ({ 36, 82 }, juce::ModifierKeys::ctrlModifier);
    EXPECT_FALSE (p.equaliserIsOn);

    for (const auto colour : { juce::Colours::yellow, juce::Colours::pink })
    {
        window->setControlHighlight ({ p.drive.getParameterIndex(), true, colour });
        EXPECT_GT (colourAt (*window, 685, 159).getGreen(), 220);
    }

    window->setControlHighlight ({ 17, true, juce::Colours::red });
}

}
