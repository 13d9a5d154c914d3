/*
 * Drives an equaliser graph with mouse events and checks what it proposes to its model. The graph
 * does not write a band's frequency or gain: it keeps the wanted values in getEditPoint() and
 * tells its change listeners, while selection, preview and gestures go to the model directly.
 * TwoBands stands in for that model and records the calls. The fixture's size and ranges are
 * chosen so that both handles lie on round pixel positions.
 */
#include "kit/displays/equaliser/FilterCurve.h"
#include "kit/widgets/ColourScheme.h"
#include "tests/support/Mouse.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <array>
#include <cmath>

namespace Vantor::Test
{

namespace
{

/** Two bands that double or halve every frequency alike, and a log of the graph's calls. */
struct TwoBands final : EqualiserModel
{
    int getNumBands() const override { return 2; }
    std::complex<double> getBandResponse (int band, double) const override
    {
        // Turns dB into a factor: 9 dB gives about 2.82 and -9 dB about 0.355. Their product is 1,
        // so the total curve is flat at 0 dB.
        return std::pow (10.0, static_cast<double> (gains[static_cast<size_t> (band)]) / 20.0);
    }
    std::complex<double> getTotalResponse (double) const override { return getBandResponse (0, 0.0) * getBandResponse (1, 0.0); }
    bool isBandOn (int band) const override { return on[static_cast<size_t> (band)]; }
    float getBandFrequency (int band) const override { return frequencies[static_cast<size_t> (band)]; }
    float getBandGain (int band) const override { return gains[static_cast<size_t> (band)]; }
    float getBandQ (int) const override { return q; }
    void setBandOn (int band, bool shouldBeOn) override { on[static_cast<size_t> (band)] = shouldBeOn; }
    void setBandQ (int, float newQ) override { q = newQ; }
    // Counts up here and down at the end of a gesture, so anything but 0 after a release means
    // that the calls were not paired.
    void beginChangeGesture (int) override { ++openGestures; }
    void endChangeGesture (int) override { --openGestures; }
    // A preview hides the selection without changing it, and -1 stands for no preview.
    int getSelectedBand() const override { return previewed >= 0 ? previewed : selected; }
    void setSelectedBand (int band) override
    {
        selected = band;
        // Choosing a band ends the preview, so a later exit of the mouse has nothing to take back.
        previewed = -1;
    }
    void previewBand (int band) override { previewed = band; }
    void refreshFromParameters() override {}
    SchemeColour getBandColour (int band) const override { return { .dark = band == 0 ? 0xffff0000 : 0xff00ff00 }; }
    juce::Colour getRingColour() const override { return juce::Colours::white; }

    std::array<bool, 2> on { true, true };
    std::array<float, 2> frequencies { 200.0f, 2000.0f }; // at a third and two thirds of the width
    std::array<float, 2> gains { 9.0f, -9.0f }; // at a quarter and three quarters of the height
    float q = 1.0f;
    int selected = 0, previewed = -1, openGestures = 0;
};

class FilterCurveTest : public testing::Test,
                        private juce::ChangeListener
{
protected:
    FilterCurveTest()
    {
        curve.setSize (300, 200);
        curve.addChangeListener (this);
    }

    void changeListenerCallback (juce::ChangeBroadcaster*) override { ++numProposals; }

    // 300 pixels cover three decades from 20 Hz, so 200 Hz is at x = 100 and 2000 Hz at x = 200.
    // 200 pixels cover 36 dB, so 9 dB is at y = 50 and -9 dB at y = 150.
    const juce::Point<float> handles[2] { { 100.0f, 50.0f }, { 200.0f, 150.0f } };
    const juce::Point<float> nowhere { 150.0f, 10.0f };
    // Declared before the curve, which refers to it.
    TwoBands bands;
    FilterCurve curve { bands, 20.0f, 20000.0f, 18.0f };
    int numProposals = 0;
};

}

TEST_F (FilterCurveTest, drawsHandlesOfBandsThatAreOn)
{
    // Four pixels from the centre is still inside the handle.
    EXPECT_EQ (colourAt (curve, 100, 54), juce::Colours::red);
    EXPECT_EQ (colourAt (curve, 200, 146), juce::Colours::lime);

    bands.setBandOn (1, false);
    EXPECT_NE (colourAt (curve, 200, 146), juce::Colours::lime);
}

TEST_F (FilterCurveTest, proposesWhereAHandleIsDraggedTo)
{
    // Gripped 5 pixels off its centre, the handle must keep that offset. The drag ends at (105,
    // 105), which puts the centre at (100, 100): 200 Hz and 0 dB. Without the offset it would
    // propose about 224 Hz and -0.9 dB.
    const auto grabbed = handles[1] + juce::Point<float> (5.0f, 5.0f);
    curve.mouseDown (mouseAt (curve, grabbed));
    EXPECT_EQ (bands.selected, 1);
    EXPECT_EQ (bands.openGestures, 1);

    curve.mouseDrag (mouseAt (curve, grabbed - juce::Point<float> (100.0f, 50.0f), grabbed));
    EXPECT_NEAR (curve.getEditPoint().frequency, 200.0f, 0.1f);
    EXPECT_NEAR (curve.getEditPoint().gain, 0.0f, 0.01f);
    // No messages are pumped, so the listener has to be told within the drag itself.
    EXPECT_EQ (numProposals, 1);

    curve.mouseDrag (mouseAt (curve, { 5000.0f, -5000.0f }, grabbed)); // beyond the graph
    // Both values stop at the ends of their ranges, here the top right corner.
    EXPECT_NEAR (curve.getEditPoint().frequency, 20000.0f, 0.1f);
    EXPECT_EQ (curve.getEditPoint().gain, 18.0f);

    curve.mouseUp (mouseAt (curve, { 5000.0f, -5000.0f }, grabbed));
    // One press, two drags and a release make two proposals in all.
    EXPECT_EQ (numProposals, 2);
    EXPECT_EQ (bands.openGestures, 0);
}

TEST_F (FilterCurveTest, resetsTheGainOfAHandleReleasedWithAlt)
{
    curve.mouseDown (mouseAt (curve, handles[0]));
    curve.mouseUp (mouseAt (curve, handles[0], juce::ModifierKeys::leftButtonModifier | juce::ModifierKeys::altModifier));
    // Only the gain of 9 dB goes back to 0; the frequency is proposed as it was.
    EXPECT_NEAR (curve.getEditPoint().frequency, 200.0f, 0.1f);
    EXPECT_EQ (curve.getEditPoint().gain, 0.0f);
}

TEST_F (FilterCurveTest, previewsTheBandUnderTheMouse)
{
    // Empty modifier keys mean that no button is held, so this is hovering and not a drag.
    curve.mouseMove (mouseAt (curve, handles[1], juce::ModifierKeys()));
    EXPECT_EQ (bands.getSelectedBand(), 1);
    EXPECT_EQ (bands.selected, 0);
    curve.mouseMove (mouseAt (curve, nowhere, juce::ModifierKeys()));
    EXPECT_EQ (bands.getSelectedBand(), 0);

    curve.mouseMove (mouseAt (curve, handles[1], juce::ModifierKeys()));
    curve.mouseDown (mouseAt (curve, handles[1]));
    curve.mouseUp (mouseAt (curve, handles[1]));
    // Leaving the graph ends a preview, but the band chosen by the click stays.
    curve.mouseExit (mouseAt (curve, nowhere, juce::ModifierKeys()));
    EXPECT_EQ (bands.getSelectedBand(), 1); // a click chose it

    // A band that is off has no handle, so hovering over its place previews nothing and band 1
    // remains.
    bands.setBandOn (0, false);
    curve.mouseMove (mouseAt (curve, handles[0], juce::ModifierKeys()));
    EXPECT_EQ (bands.getSelectedBand(), 1);
}

}
