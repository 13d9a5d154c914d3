#pragma once

#include "kit/displays/equaliser/EqualiserView.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/StandInParameter.h"

#include <deque>

namespace Vantor::Gallery
{

/** The equaliser view with six bands, over the spectrum of some noise. */
class EqualiserPage final : public Page
{
public:
    explicit EqualiserPage (Witness&);

    /** Puts a band's handle somewhere, as dragging does. */
    void moveBand (int band, float frequency, float gain);

    void paint (juce::Graphics&) override;
    void play (int milliseconds) override;
    void advance (int milliseconds) override;

private:
    EqualiserView::Parameters makeParameters (Witness&);

    std::deque<StandInParameter> standIns;
    const EqualiserView::Parameters parameters;
    AnalysisFeed feed;
    bool isRangeNarrow = true;
    juce::Random random { 1 };
    float noise[2] = {};
    EqualiserView view { parameters, &feed, isRangeNarrow, { .firstStripX = 120 } };
};

}
