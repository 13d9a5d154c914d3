/*
 * Declares an editor that is a component and, privately, the model behind its own graph. The curve
 * receives the editor as that model and can ask it for responses, band values and the selection,
 * while changes come back through the setters and the two gesture calls. One set of sliders serves
 * both bands: it is configured for one band at a time, and the editor keeps that band's number.
 */
#pragma once

#include "kit/displays/EQBandControl.h"
#include "kit/displays/EQFFTPlot.h"
#include "kit/displays/FilterCurve.h"
#include "kit/displays/FilterPlot.h"
#include "kit/editor/ParameterAttachments.h"
#include "kit/editor/ParameterWatch.h"
#include "kit/widgets/CustomDrawableButton.h"
#include "kit/widgets/LampToggle.h"
#include "kit/widgets/ModernSlider.h"
#include "kit/widgets/Palette.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor
{

// Forward declarations are enough here, as the class holds nothing but references to both.
class BrannicAudioProcessor;
struct BrannicParameters;

/** The equaliser of the side-chain: what it hears, its two bands, and the controls of the selected one. */
class SideChainEqEditor final : public juce::Component,
                                private EqualiserModel,
                                private juce::ChangeListener
{
public:
    explicit SideChainEqEditor (BrannicAudioProcessor&);
    ~SideChainEqEditor() override;

    /** Shows the present values and the next block of the spectrum. */
    void update (float callsPerSecond);

    void paint (juce::Graphics&) override;
    void resized() override;
    void lookAndFeelChanged() override;

private:
    // What the graph asks for.
    int getNumBands() const override;
    std::complex<double> getBandResponse (int band, double frequency) const override;
    std::complex<double> getTotalResponse (double frequency) const override;
    bool isBandOn (int band) const override;
    float getBandFrequency (int band) const override;
    float getBandGain (int band) const override;
    float getBandQ (int band) const override;
    void setBandOn (int band, bool shouldBeOn) override;
    void setBandQ (int band, float newQ) override;
    void beginChangeGesture (int band) override;
    void endChangeGesture (int band) override;
    int getSelectedBand() const override;
    void setSelectedBand (int band) override;
    void refreshFromParameters() override;
    juce::Colour getBandColour (int band) const override;
    juce::Colour getRingColour() const override { return juce::Colours::white.withAlpha (0.5f); }

    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    void configureSlidersForBand (int band);
    bool qRangeFollowsGain() const;
    void updateQRange (bool rescale);
    void applyRange (bool isNarrow);

    // The references stand before the displays, so they are already bound when the curve is given
    // the editor. Members further down, such as configuredBand, have no value yet at that moment.
    BrannicAudioProcessor& processor;
    BrannicParameters& parameters;

    // Plot and curve get the same three numbers. Change them together, or the two work to
    // different limits.
    FilterPlot filterPlot { 20.0f, 20000.0f, 18.0f };
    FilterCurve filterCurve { *this, 20.0f, 20000.0f, 18.0f };
    EQFFTPlot fftPlot;
    CustomTextButton rangeButton;

    EQBandControl band0Control, band1Control;
    ModernSlider frequencySlider, gainSlider, qSlider;
    CustomDrawableButton shelfButton, peakButton;
    CustomTextButton soloButton;

    LampToggle sideChainListenToggle { Palette::reduction };

    ParameterWatch shownParameters;
    // Declared after the sliders and buttons, so the attachments are destroyed first, while those
    // controls still exist.
    ParameterAttachments attachments, bandAttachments;
    int configuredBand = -1;
    float qPlace = 0.0f; // 0 to 1, where the range of Q follows the gain
    // These are raw pointers, so emptying the list deletes no parameter.
    std::vector<juce::AudioProcessorParameter*> movedParameters; // by the handle that is being dragged

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SideChainEqEditor)
};

}
