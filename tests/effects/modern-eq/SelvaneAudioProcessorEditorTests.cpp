/*
 * Opens the equaliser's real editor, works it with clicks, drags and mouse moves at fixed pixel
 * places, and checks the parameters, the saved state or the drawn picture. Changes made through
 * parameters reach the controls when window->update() runs, so a test calls it before it looks at
 * them. Which band is on show is read indirectly, from the index of the parameter that the gain
 * knob or the Q fader controls. A change of the layout therefore means new coordinates here, in
 * the fixture as well as in the tests.
 */
#include "effects/modern-eq/editor/SelvaneAudioProcessorEditor.h"

#include "effects/modern-eq/SelvaneAudioProcessor.h"
#include "effects/modern-eq/SelvaneSound.h"
#include "tests/support/GestureLog.h"
#include "tests/support/SineGain.h"
#include "tests/support/WindowTest.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace Vantor::Test
{

namespace
{

class SelvaneEditor : public WindowTest<SelvaneAudioProcessor, SelvaneAudioProcessorEditor>
{
protected:
    // This only stores the rate and the block size in the processor and does not call
    // prepareToPlay. The editor thus finds a sample rate when it opens.
    SelvaneEditor() { processor.setRateAndBufferSizeDetails (48000.0, 512); }

    // The bands stand 90 pixels apart, so band 3 has its icon at x = 150 + 270 = 420 and its
    // switch 32 pixels to the right of that.
    static juce::Point<int> iconOf (int band) { return { 150 + 90 * band, 322 }; }
    static juce::Point<int> switchOf (int band) { return { 182 + 90 * band, 322 }; }

    /** Checks the two pixels that meet at this y. */
    bool isWhiteAt (int x, int y) { return colourAt (*window, x, y - 1).getBlue() > 200 || colourAt (*window, x, y).getBlue() > 200; }

    // The cast to a reference throws std::bad_cast if something other than a slider lies there, so
    // a shifted layout fails here and not in a later comparison.
    juce::Slider& sliderAt (juce::Point<int> place) { return dynamic_cast<juce::Slider&> (*window->getComponentAt (place)); }

    const juce::Point<int> gainKnob { 385, 380 }, qFader { 520, 407 }, secondShape { 102, 405 }, soloButton { 102, 440 };
};

}

TEST_F (SelvaneEditor, drawsWhatItSounds)
{
    set (p[2].frequency, 1000.0f);
    set (p[2].gain, 12.0f);
    set (p[2].q, 1.0f);
    open();
    // 1 kHz lies at x = 436 and 12 dB at y = 51, which is the tip of the bell.
    EXPECT_TRUE (isWhiteAt (436, 51));
    // x = 359 is 500 Hz. An octave below its centre a 12 dB bell with a Q of 1 still adds about 4
    // dB. At 8.5 pixels per dB above the middle line at 153 that is a y of about 119.
    EXPECT_TRUE (isWhiteAt (359, 120));

    set (p[0].isOn, 1.0f);
    set (p[0].frequency, 100.0f);
    set (p[1].gain, 6.0f);
    set (p[3].hasOtherType, 1.0f);
    set (p[3].frequency, 3000.0f);
    set (p[4].gain, -9.0f);
    window->update();

    for (const auto frequency : { 50.0, 200.0, 500.0, 1000.0, 2500.0, 10000.0 })
    {
        // The view gives the response as a linear factor, so it is turned into dB before it is
        // compared with the gain of a sine that was really played through the processor.
        const auto drawn = std::abs (findDescendant<EqualiserView> (*window)->getTotalResponse (frequency));
        EXPECT_NEAR (sineGainDb (processor, frequency), 20.0 * std::log10 (drawn), 0.01) << frequency;
    }
}

TEST_F (SelvaneEditor, showsAToneInItsSpectrum)
{
    juce::AudioBuffer<float> audio (2, AnalysisFeed::blockLength);

    // A period of 48 samples is 1 kHz at 48 kHz, and 0.2512 is -12 dBFS.
    for (int channel = 0; channel < 2; ++channel)
        for (int i = 0; i < audio.getNumSamples(); ++i)
            audio.setSample (channel, i, 0.2512f * std::sin (juce::MathConstants<float>::twoPi * static_cast<float> (i) / 48.0f));

    open();
    processor.analysisFeed.pushAnalyserBlock (audio);
    window->update();

    auto& spectrum = *findDescendant<EQFFTPlot> (*window);
    const auto picture = spectrum.createComponentSnapshot (spectrum.getLocalBounds());
    auto top = picture.getHeight();

    // Searches the columns around x = 436, where 1 kHz lies, for the highest pixel that is more
    // than half opaque. The inner loop ends at the best y so far, so top can only move up.
    for (int x = 425; x < 447; ++x)
        for (int y = 0; y < top; ++y)
            if (picture.getPixelAt (x, y).getAlpha() > 127)
                top = y;

    EXPECT_NEAR (top, 95, 2); // -12 dBFS
}

TEST_F (SelvaneEditor, hasNoAnalyserInThePrintBuild)
{
    // The null pointer stands where a sound factory could be passed. The editor has to open
    // without one, leave out the spectrum and still put its dropdown in place.
    SelvaneAudioProcessor print ({ .name = "Print" }, nullptr);
    SelvaneAudioProcessorEditor printWindow (print);

    EXPECT_EQ (findDescendant<EQFFTPlot> (printWindow), nullptr);
    EXPECT_EQ (findDescendant<Dropdown> (printWindow)->getBounds(), juce::Rectangle<int> (633, 397, 112, 20));
}

TEST_F (SelvaneEditor, showsTheBandThatSoloHearsWithoutWritingIt)
{
    const auto before = save();
    open();
    window->update();
    // Opening and updating must not write the band on show into the state, or merely looking at
    // the effect would change the project.
    EXPECT_EQ (save(), before);
    EXPECT_EQ (window->getControlParameterIndex (sliderAt (gainKnob)), p[5].gain.getParameterIndex());

    click (soloButton);
    EXPECT_TRUE (p.solo);
    EXPECT_EQ (p.selectedBand.get(), 5.0f);
}

TEST_F (SelvaneEditor, writesAPreviewedBandOnlyInSolo)
{
    // Moves the mouse over the curve and returns the index of the band whose Q the fader then
    // controls. If no band matched, the result would be the number of bands, which fails the
    // comparisons below.
    const auto previewedBand = [this] (juce::Point<float> mouse) {
        auto& curve = *findDescendant<FilterCurve> (*window);
        curve.mouseMove (mouseAt (curve, mouse, juce::ModifierKeys()));
        window->update();
        const auto shown = window->getControlParameterIndex (sliderAt (qFader));
        return std::find_if (p.bands.begin(), p.bands.end(), [&] (const auto& band) { return band.q.getParameterIndex() == shown; }) - p.bands.begin();
    };

    const juce::Point<float> handle { 385.0f, 153.0f }, nowhere { 385.0f, 20.0f };
    // 632 Hz is the geometric middle of 20 Hz and 20 kHz, so the handle of band 2 lies at x = 385,
    // halfway across the graph.
    set (p[2].frequency, 632.0f);
    set (p.selectedBand, 4.0f);
    open();

    for (const auto isSolo : { false, true })
    {
        set (p.solo, isSolo ? 1.0f : 0.0f);
        window->update();
        // Taken after solo is set, because solo is itself part of the saved state.
        const auto before = save();
        EXPECT_EQ (previewedBand (handle), 2);
        EXPECT_EQ (processor.getSelectedBand(), isSolo ? 2 : 4);
        EXPECT_EQ (save() != before, isSolo);

        // Leaving the handle brings band 4 back, and in solo it also undoes what the preview
        // wrote.
        EXPECT_EQ (previewedBand (nowhere), 4);
        EXPECT_EQ (save(), before);
    }

    previewedBand (handle);
    click (handle.toInt());
    EXPECT_EQ (previewedBand (nowhere), 2) << "a click selects it";
}

TEST_F (SelvaneEditor, selectsTheFirstBandOfANewInstanceAndKeepsItThroughAPreset)
{
    open();
    // No band has been selected yet, although the parameter shows 0. A click that only reacted to
    // a changed value would do nothing here.
    click (iconOf (0)); // the parameter reads 0 already
    EXPECT_EQ (processor.getSelectedBand(), 0);

    click (iconOf (3));
    // The preset is made while band 3 is selected and loaded while band 1 is. Reading 1 afterwards
    // shows that loading leaves the selection alone.
    const auto preset = processor.makePreset ("Other");
    click (iconOf (1));
    click ({ 12, 9 });
    EXPECT_TRUE (processor.loadPreset (preset.getData(), preset.getSize()));
    EXPECT_EQ (p.selectedBand.get(), 1.0f);

    open();
    EXPECT_EQ (window->getControlParameterIndex (sliderAt (gainKnob)), p[1].gain.getParameterIndex());
    EXPECT_EQ (dynamic_cast<juce::Button&> (*window->getComponentAt (12, 9)).getButtonText(), "24");
}

TEST_F (SelvaneEditor, hidesTheControlsThatABandDoesNotHave)
{
    struct Row
    {
        const char* name;
        int band;
        bool hasOtherType = false, isSolo = false, hasKnob, hasShapes;
    };

    constexpr Row rows[] = {
        { .name = "high-pass", .band = 0, .hasKnob = true, .hasShapes = false },
        { .name = "shelf as a bell", .band = 1, .hasOtherType = true, .hasKnob = true, .hasShapes = true },
        { .name = "notch", .band = 2, .hasOtherType = true, .hasKnob = false, .hasShapes = true },
        { .name = "solo", .band = 4, .isSolo = true, .hasKnob = false, .hasShapes = false },
    };

    open();

    for (const auto& row : rows)
    {
        // Flags set for earlier rows stay set on their own bands. Only solo is shared by the rows,
        // so each row writes it anew.
        set (p[row.band].hasOtherType, row.hasOtherType ? 1.0f : 0.0f);
        set (p.solo, row.isSolo ? 1.0f : 0.0f);
        click (iconOf (row.band));
        EXPECT_EQ (hasControlAt (gainKnob), row.hasKnob) << row.name;
        EXPECT_EQ (hasControlAt (secondShape), row.hasShapes) << row.name;
    }
}

TEST_F (SelvaneEditor, tellsTheDawOfWholeGestures)
{
    set (p[2].frequency, 632.0f); // the middle of the graph
    // Moves the handle of band 3 well away from the place where the drag begins, so that the drag
    // takes hold of band 2.
    set (p[3].frequency, 5000.0f);
    open();
    // Created after the parameters are set and the window is open, so that the log holds only what
    // the mouse does.
    GestureLog log (processor);

    click (switchOf (0));
    click (iconOf (2));
    click (secondShape);
    // The drag goes 51 pixels to the right, from 632 Hz to 1 kHz, and 102 pixels up, which would
    // be 12 dB on a bell. One pixel is about 9 Hz here, hence the tolerance of 5 Hz.
    drag ({ 385, 153 }, { 436, 51 });

    EXPECT_EQ (log[p[0].isOn], "(v)");
    EXPECT_EQ (log[p[2].hasOtherType], "(v)");
    EXPECT_EQ (log[p[2].frequency], "(v)");
    EXPECT_NEAR (p[2].frequency, 1000.0f, 5.0f);
    EXPECT_EQ (log[p[2].gain], "") << "a notch has no gain";
}

TEST_F (SelvaneEditor, movesQWithTheGainKnob)
{
    open();
    click (iconOf (1));
    sliderAt (gainKnob).setValue (3.0, juce::sendNotificationSync);
    EXPECT_NEAR (p[1].q, 0.71f, 1.0e-5f);

    // A proportional Q keeps its place, here a fifth of the way, however small the steps are. Only its slider moves.
    set (p.voicing, 1.0f);
    click (iconOf (2));

    for (int tenths = 1; tenths <= 240; ++tenths)
    {
        sliderAt (gainKnob).setValue (tenths / 10.0, juce::sendNotificationSync);
        window->update();
    }

    // The range has grown with the gain to 0.27 to 2.73. A fifth of the way is 0.27 + 0.2 * 2.46 =
    // 0.762, which the slider shows as 0.76, while the stored Q is still 0.3.
    EXPECT_NEAR (sliderAt (qFader).getMinimum(), 0.27, 1.0e-6);
    EXPECT_NEAR (sliderAt (qFader).getMaximum(), 2.73, 1.0e-6);
    EXPECT_NEAR (sliderAt (qFader).getValue(), 0.76, 1.0e-6);
    EXPECT_NEAR (p[2].q, 0.3f, 1.0e-5f);
}

}
