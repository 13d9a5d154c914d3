/*
 * Holds an optical compressor together with the settings and the reduction buffer that its process
 * call takes, and refers to the parameters and the meter. Clearing comes in two depths:
 * forgetSignal goes straight to the compressor, which then keeps the state of its light cells.
 */
#pragma once

#include "effects/optical-compressor/Vell5cParameters.h"
#include "effects/optical-compressor/core/OpticalCompressor.h"
#include "kit/displays/MeterSource.h"
#include "kit/dsp/ControlSteps.h"
#include "kit/effect/EffectSound.h"

namespace Vantor
{

class Vell5cAudioProcessor;

/** Runs the optical compressor with the values of the parameters. */
class Vell5cSound final : public EffectSound
{
public:
    /** With alwaysShowsReduction, the meter shows the gain reduction whatever the meter parameter says. */
    Vell5cSound (Vell5cParameters&, MeterBallistics&, bool alwaysShowsReduction);

    void prepare (double sampleRate, int maximumBlockSize, int numChannels) override;
    void reset() noexcept override;
    void forgetSignal() noexcept override { compressor.forgetSignal(); }
    void process (juce::AudioBuffer<float>&) noexcept override;

private:
    void updateParameters() noexcept;
    bool isMoving() noexcept;
    MeterSource getWantedSource() const noexcept;
    void feedMeter (const juce::AudioBuffer<float>& output) noexcept;

    /* Parameters and meter are only referenced, so both must outlive this object. */
    Vell5cParameters& parameters;
    MeterBallistics& meter;
    const bool alwaysShowsReduction;

    OpticalCompressor compressor;
    OpticalCompressorSettings settings;
    /* The channel count of this buffer tells the compressor whether one cell serves a stereo pair
       or each channel has its own. */
    juce::AudioBuffer<float> reductionDb;

    ControlSteps steps;
    MeterSource meterSource = MeterSource::gainReduction;
};

std::unique_ptr<EffectSound> makeSound (Vell5cAudioProcessor&);

}
