#pragma once

#include "kit/dsp/ControlSteps.h"
#include "kit/dsp/feeds/AnalysisFeed.h"
#include "kit/dsp/filters/EqualiserCurves.h"
#include "kit/dsp/filters/StereoFilterChain.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/ParameterValues.h"

#include <array>
#include <complex>

namespace Vantor::Rack
{

/** The rack's six-band equaliser: high-pass, low shelf, two peaks, high shelf and low-pass. */
class EqAudioProcessor final : public FXProcessor
{
public:
    static constexpr int numBands = EqualiserSettings::maxBands;

    /** How often the sound takes over changed parameters, per second of audio. */
    static constexpr float stepsPerSecond = 100.0f;

    /** The parameters after those of the bands. They are private, so the DAW doesn't see them. */
    enum ParameterIndex : int
    {
        selectedBand = 37,
        solo,
        voicing, // 1: in the window the Q of a peak changes with its gain
        analyserSpeed,
        analyserType, // 2 analyses the input, 3 the output
        numParameters
    };

    explicit EqAudioProcessor (const EncodableDictionary* saved = nullptr);

    // For a band that doesn't exist, these return an index without a parameter.
    static constexpr int getBandFrequencyParameterIndex (int band) noexcept { return indexOf (band, 1); }
    static constexpr int getBandGainParameterIndex (int band) noexcept { return indexOf (band, 2); }
    static constexpr int getBandTypeParameterIndex (int band) noexcept { return indexOf (band, 3); }
    static constexpr int getBandOnParameterIndex (int band) noexcept { return indexOf (band, 4); }
    static constexpr int getBandQParameterIndex (int band) noexcept { return indexOf (band, 5); }

    /** Returns the band that a parameter belongs to, or numBands if it belongs to none. */
    int getBandForParameterIndex (int index) const noexcept;

    // The current values. Any thread.
    float getBandFrequency (int band) const noexcept { return current()[getBandFrequencyParameterIndex (band)]; }
    float getBandGain (int band) const noexcept { return current()[getBandGainParameterIndex (band)]; }
    float getBandQ (int band) const noexcept { return current()[getBandQParameterIndex (band)]; }
    bool isBandTypeSet (int band) const noexcept { return current().isOn (getBandTypeParameterIndex (band)); }
    bool isBandOn (int band) const noexcept { return current().isOn (getBandOnParameterIndex (band)); }
    bool isSoloOn() const noexcept { return current().isOn (solo); }
    int getSelectedBand() const noexcept { return static_cast<int> (current()[selectedBand]); }
    int getVoicing() const noexcept { return static_cast<int> (current()[voicing]); }

    // Edits by a person, each as a complete gesture.
    void setBandType (int band, bool hasOtherType);
    void setBandOn (int band, bool isOn);
    void setSelectedBand (int band) { setParameterValue (selectedBand, static_cast<float> (band), true); }
    void setVoicing (int mode) { setParameterValue (voicing, static_cast<float> (mode), true); }

    /** Computes a band's response from the current values. It is 1 for a band that is off or doesn't exist, and before
        the preparation.
    */
    std::complex<double> getBandResponse (int band, double frequencyHz);

    /** Set for the equaliser inside the modern compressor. The compressor's editor shows two of its bands. */
    bool isSideChainEq = false;

    /** The audio for the analyser, which reads it in the editor's timer. */
    AnalysisFeed analysisFeed;

    int getFXIdentifier() const override { return FXIdentifier::modernEq; }
    std::unique_ptr<EncodableArray> getDspCoefficients (bool stereo, bool full) override;
    void prepareToPlay (double sampleRate, int maximumBlockSize) override;

private:
    static constexpr int parametersPerBand = 6;

    static constexpr int indexOf (int band, int place) noexcept
    {
        return band >= 0 && band < numBands ? parametersPerBand * band + place : numParameters;
    }

    void createParameters();
    ParameterValues current() const noexcept { return ParameterValues::current (*this); }
    EqualiserSettings readSettings (const ParameterValues&) const noexcept;
    std::array<BiquadCoefficients, numBands> computeExportCoefficients() const;

    bool countsAsEdit (int index) const noexcept override;
    void resetSound() noexcept override;
    void process (juce::AudioBuffer<float>&) noexcept override;
    bool refreshFromParameters() noexcept;

    EqualiserCurves displayFilters;

    // Audio thread only.
    StereoFilterChain audioFilters;
    ControlSteps steps;
    bool forceRefresh = true;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EqAudioProcessor)
};

}
