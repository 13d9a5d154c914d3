#pragma once

#include "kit/displays/equaliser/GraphLayout.h"
#include "kit/displays/equaliser/SpectrumAnalyser.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The live spectrum over an equaliser's graph: a line for each channel. It ignores the mouse. */
class EQFFTPlot final : public juce::Component
{
public:
    /** The values of the effects' analyser parameters. */
    struct Settings
    {
        int type = 0; // 1 hides the spectrum while no audio runs
        int speed = 0; // how fast the levels fall
    };

    EQFFTPlot (AnalysisFeed&, float minFrequency, float maxFrequency, float range, float opacity = 1.0f);

    /** Analyses and shows the feed's next block, if there is one. The window's timer calls this. */
    void update (double sampleRate, const Settings&, float callsPerSecond);

    void paint (juce::Graphics&) override;

private:
    void strokeChannel (juce::Graphics&, const GraphLayout&, int channel) const;

    AnalysisFeed& feed;
    const float opacity;
    const GraphLayout limits;
    const std::vector<float> frequencies;
    SpectrumAnalyser analyser;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EQFFTPlot)
};

}
