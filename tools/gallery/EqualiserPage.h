/*
 * Declares a page that is also the model of its own graph: the curve and the band controls get the
 * page itself and can ask it for responses and settings. The bands hold the state, and the setters
 * that alter a band recalculate its filter. Selecting a band only stores its number, which the
 * controls show after the next refreshFromParameters.
 */
#pragma once

#include "kit/displays/EQBandControl.h"
#include "kit/displays/EQFFTPlot.h"
#include "kit/displays/FilterCurve.h"
#include "kit/displays/FilterPlot.h"
#include "kit/dsp/Biquad.h"
#include "tools/gallery/Page.h"

#include <memory>
#include <vector>

namespace Vantor::Gallery
{

/** An equaliser's graph with six bands, a spectrum and the bands' controls. */
class EqualiserPage final : public Page,
                            public EqualiserModel,
                            private juce::ChangeListener
{
public:
    EqualiserPage();

    /** Puts a band's handle somewhere, as dragging does. */
    void moveBand (int band, float frequency, float gain);

    void paint (juce::Graphics&) override;
    void play (int milliseconds) override;

    int getNumBands() const override { return static_cast<int> (bands.size()); }
    std::complex<double> getBandResponse (int band, double frequency) const override { return bandAt (band).filter.getResponse (frequency); }
    std::complex<double> getTotalResponse (double frequency) const override;
    bool isBandOn (int band) const override { return bandAt (band).isOn; }
    float getBandFrequency (int band) const override { return bandAt (band).frequency; }
    float getBandGain (int band) const override { return bandAt (band).gain; }
    float getBandQ (int band) const override { return bandAt (band).q; }
    void setBandOn (int band, bool shouldBeOn) override;
    void setBandQ (int band, float newQ) override;
    void beginChangeGesture (int) override {}
    void endChangeGesture (int) override {}
    int getSelectedBand() const override { return selectedBand; }
    void setSelectedBand (int band) override { selectedBand = band; }
    void refreshFromParameters() override;
    juce::Colour getBandColour (int band) const override;
    juce::Colour getRingColour() const override { return juce::Colour (0x80ffffff); }

private:
    /* The settings of one band with the filter made from them. The filter's initialiser reads the
       fields above it, so it must stay below them. Later changes to those fields reach it only
       through update. */
    struct Band
    {
        BiquadType type;
        float frequency, gain, q;
        bool isOn = true;
        Biquad filter { type, 48000.0, frequency, gain, q, true };
    };

    void changeListenerCallback (juce::ChangeBroadcaster*) override;
    /* The index is not checked, so callers must stay within 0 and getNumBands() - 1. */
    const Band& bandAt (int band) const { return bands[static_cast<size_t> (band)]; }
    void update (Band&);

    std::vector<Band> bands;
    /* Counts from 0, so the page starts with the third band, the peak at 420 Hz. */
    int selectedBand = 2;
    /* Declared before the spectrum, which is constructed with it and so must also be destroyed
       first. */
    AnalysisFeed feed;
    /* The fixed seed gives the same noise on each run, and so the same input for the spectrum. */
    juce::Random random { 1 };
    float noise[2] = {};
    /* Starting at 0 makes the first call of play with a positive time update the spectrum. */
    int msUntilUpdate = 0;
    FilterPlot plot { 20.0f, 20000.0f, 18.0f };
    FilterCurve curve { *this, 20.0f, 20000.0f, 18.0f };
    EQFFTPlot spectrum { feed, 20.0f, 20000.0f, 18.0f };
    /* Declared last and so destroyed first, while the bands and displays still exist. */
    std::vector<std::unique_ptr<EQBandControl>> controls;
};

}
