#pragma once

#include "kit/displays/LevelHistory.h"
#include "kit/displays/MeterBallistics.h"
#include "kit/dsp/CompStaticChar.h"
#include "kit/widgets/CustomTextButton.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <array>
#include <optional>

namespace Vantor
{

/** A compressor's large display: its static curve with the present levels on the left, their history on the right.

    It is a slider too, whose value is the threshold in dB: dragging anywhere moves it. A timer takes what the audio
    thread left in the feed; as long as nothing changes, nothing is painted.
*/
class CompressionVisualizer final : public juce::Slider,
                                    private juce::Timer
{
public:
    /** The choice is how much the history shows, 0 to 2. It is read here, and written when the user clicks. */
    CompressionVisualizer (LevelFeed&, const CompStaticChar&, int& historyChoice);
    ~CompressionVisualizer() override;

    /** For a compressor that runs on an interface, and leaves nothing in the feed. From the first call on the bar at the
        right edge shows this value, and the history has no button.
    */
    void showReportedReduction (float reductionDb);

    /** Turns the gradients of the background and of the grid the other way round. */
    void setGradientsReversed (bool shouldBeReversed);

    void paint (juce::Graphics&) override;

    /** One step of the timer, for tests and pictures. */
    void advance (int elapsedMs);

private:
    static constexpr int curveWidth = 307;
    using Curve = std::array<float, curveWidth + 1>; // output levels in dB, for −40 dB to 0 dB

    void timerCallback() override { advance (getTimerInterval()); }
    bool takeLevels (int elapsedMs);
    bool updateCurve();
    void showNextHistory();
    void applyHistoryChoice();

    float yOf (float decibels) const noexcept;
    void drawGround (juce::Graphics&);
    void paintGround (juce::Graphics&) const;
    void paintHistory (juce::Graphics&) const;
    void paintCurve (juce::Graphics&) const;
    void paintScale (juce::Graphics&) const;
    void drawHistory (juce::Graphics&, float LevelHistory::Point::*level, bool isFilled) const;

    LevelFeed& feed;
    const CompStaticChar& staticCurve;
    int& historyChoice;

    LevelHistory history;
    MeterBallistics inputMeter { 1 }, outputMeter { 1 };
    Curve curve {};
    std::optional<float> reportedReduction; // as a share of the height
    int msWithoutAudio = 0;
    int silentSamples = 0; // that are not a point of the history yet
    bool areGradientsReversed = false;
    int paintedScheme = 0;
    juce::Image ground; // gradients and grid, in the screen's pixels: a third of the work

    juce::TextButton historyButton;
    OwnedLookAndFeel<CustomTextButtonlnf> buttonLnf { historyButton };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CompressionVisualizer)
};

}
