#pragma once

#include "kit/displays/equaliser/BandSliders.h"
#include "kit/displays/equaliser/EQBandControl.h"
#include "kit/displays/equaliser/EQFFTPlot.h"
#include "kit/displays/equaliser/FilterCurve.h"
#include "kit/displays/equaliser/FilterPlot.h"
#include "kit/dsp/filters/EqualiserCurves.h"
#include "kit/editor/ModernControls.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "kit/widgets/buttons/CustomTextButton.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>
#include <optional>
#include <vector>

namespace Vantor
{

/** An equaliser of up to six bands: its curves over the spectrum, a strip for each band, and the controls of the
    selected one. The owner paints the background, and may use the left and right ends of the controls' area.
*/
class EqualiserView final : public juce::Component,
                            private EqualiserModel,
                            private juce::ChangeListener
{
public:
    struct Parameters
    {
        std::vector<BandParameters> bands;
        BindableParameter& selectedBand;
        BindableParameter& solo;
        BindableParameter& voicing; // 1 makes Q proportional
        BindableParameter& analyserType;
        BindableParameter& analyserSpeed;
    };

    struct Design
    {
        int firstStripX = 305; // x of the first band's strip; the others follow every 90 px
        int shapeButtonsX = 140;
        FilterPlot::Look plot;
        float spectrumOpacity = 1.0f;
        FilterCurve::AltClick altClick = FilterCurve::AltClick::onHandle;
        BandSliders::Design sliders;
    };

    /** Without a feed no spectrum is shown. The owner stores isRangeNarrow: the graph spans ±18 dB if true, ±24 dB if false. */
    EqualiserView (Parameters, AnalysisFeed*, bool& isRangeNarrow, const Design&);
    ~EqualiserView() override;

    /** Shows the present values and the next block of the spectrum. */
    void update (double sampleRate, float callsPerSecond);

    /** Shows a band without selecting it, until the user selects one. In solo, the selected band is heard and shown. */
    void showBand (int band) { shownBand = band; }

    // These responses are drawn as the curves.
    std::complex<double> getBandResponse (int band, double frequency) const override;
    std::complex<double> getTotalResponse (double frequency) const override;

    void paint (juce::Graphics&) override;
    void resized() override;
    void lookAndFeelChanged() override;

private:
    // The rest of EqualiserModel, which the graph and the band strips call.
    int getNumBands() const override { return static_cast<int> (parameters.bands.size()); }
    bool isBandOn (int band) const override { return getBand (band).isOn.isOn(); }
    float getBandFrequency (int band) const override { return getBand (band).frequency.getValue(); }
    float getBandGain (int band) const override;
    float getBandQ (int band) const override { return getBand (band).q.getValue(); }
    void setBandOn (int band, bool shouldBeOn) override;
    void setBandQ (int band, float newQ) override;
    void beginChangeGesture (int band) override;
    void endChangeGesture (int) override { handleGesture.end(); }
    int getSelectedBand() const override;
    void setSelectedBand (int band) override;
    void previewBand (int band) override;
    void refreshFromParameters() override;
    SchemeColour getBandColour (int band) const override { return getBand (band).colour; }
    juce::Colour getRingColour() const override { return juce::Colours::white.withAlpha (0.5f); }

    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    const BandParameters& getBand (int band) const { return parameters.bands[static_cast<std::size_t> (band)]; }
    EqualiserSettings readSettings() const;
    void addShapeButton (juce::Button&, juce::Point<int> position, bool isForOtherType);
    void showShapeButtons (const BandParameters&, bool isSolo);
    void showRange();

    const Parameters parameters;
    bool& isRangeNarrow;

    EqualiserCurves curves;
    double currentSampleRate = 0.0;

    FilterPlot filterPlot;
    FilterCurve filterCurve;
    std::optional<EQFFTPlot> fftPlot;
    CustomTextButton rangeButton;

    std::vector<std::unique_ptr<EQBandControl>> bandControls;
    BandSliders sliders;
    CustomDrawableButton firstShapeButton, secondShapeButton;
    BiquadType shownFirstType = BiquadType::off; // the type that the shape buttons show
    CustomTextButton soloButton;

    HeldGesture handleGesture;
    int shownBand = -1; // shown in place of the selected one, except in solo
    int previewedBand = -1; // shown in place of both while the mouse is over its handle
    int bandBeforePreview = -1; // selected again after a preview that is heard
    ModernControls controls { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EqualiserView)
};

}
