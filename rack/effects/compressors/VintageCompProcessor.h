#pragma once

#include "effects/optical-compressor/core/OpticalCompressor.h"
#include "kit/displays/MeterSource.h"
#include "kit/dsp/ControlSteps.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/FXProcessor.h"

namespace Vantor::Rack
{

/** The rack's optical compressor. Unlike the plug-in it compresses each channel by itself. */
class VintageCompProcessor final : public FXProcessor
{
public:
    enum ParameterIndex : int
    {
        gain = 1,
        peakReduction,
        contour,
        highPassFrequency,
        meterShowsGainReduction,
        limiterMode,
        sideChainListen,
        mix
    };

    explicit VintageCompProcessor (const EncodableDictionary* saved = nullptr);

    /** The level that the needle meter shows, in dB. In mono both channels are the same. */
    MeterBallistics meterBallistics { 2 };

    int getFXIdentifier() const override { return FXIdentifier::opticalCompressor; }
    std::unique_ptr<EncodableArray> getDspCoefficients (bool stereo, bool full) override;
    void prepareToPlay (double sampleRate, int maximumBlockSize) override;

private:
    void createParameters();
    MeterSource getWantedSource() const noexcept;

    void resetSound() noexcept override;
    void forgetSignal() noexcept override;
    void process (juce::AudioBuffer<float>&) noexcept override;
    bool refreshControlRate() noexcept;
    void feedMeter (const juce::AudioBuffer<float>& output) noexcept;

    // Audio thread only.
    OpticalCompressor compressor;
    OpticalCompressorSettings settings;
    juce::AudioBuffer<float> reductionDb;
    ControlSteps steps;
    MeterSource meterSource = MeterSource::gainReduction;
    bool forceRefresh = true;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VintageCompProcessor)
};

}
