#pragma once

#include "kit/displays/LevelHistory.h"
#include "kit/displays/MeterBallistics.h"
#include "kit/dsp/CompStaticChar.h"
#include "kit/widgets/buttons/CustomTextButton.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <array>
#include <optional>

namespace Vantor
{

/** A compressor's large display: its static curve with the present levels on the left, their history on the right.

    It is a slider too, whose value is the threshold in dB: dragging anywhere moves it. A timer reads the levels from the
    feed, and repaints only when something has changed.
*/
class CompressionVisualizer final : public juce::Slider,
                                    private juce::Timer
{
public:
    /** historyChoice selects the time span of the history, 0 to 2. The display writes it when the user clicks. */
    CompressionVisualizer (LevelFeed&, const CompStaticChar&, int& historyChoice);
    ~CompressionVisualizer() override;

    /** Shows the gain reduction of a compressor that runs on an audio interface and so fills no feed. From the first
        call on, the bar at the right edge shows this value and the history has no button.
    */
    void showReportedReduction (float reductionDb);

    /** Reverses the direction of the background and grid gradients. */
    void setGradientsReversed (bool shouldBeReversed);

    void paint (juce::Graphics&) override;

    /** Runs one timer tick. Tests and the gallery call this directly. */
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
    std::optional<float> reportedReduction; // as a fraction of the display's height
    int msWithoutAudio = 0;
    int silentSamples = 0; // samples of silence that don't fill a history point yet
    bool areGradientsReversed = false;
    int paintedScheme = 0;
    juce::Image ground; // caches gradients and grid at screen resolution, which saves a third of the painting

    juce::TextButton historyButton;
    OwnedLookAndFeel<CustomTextButtonlnf> buttonLnf { historyButton };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CompressionVisualizer)
};

}
