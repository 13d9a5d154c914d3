/*
 * Declares the equaliser's audio side, which borrows the parameters, the solo band and the
 * analyser feed from the processor and owns the filters. prepare sets the sample rate that process
 * needs for its filter settings, so it comes first. Both ways of resetting clear the filters and
 * leave the parameters alone.
 */
#pragma once

#include "effects/modern-eq/EqParameterHandles.h"
#include "kit/dsp/feeds/AnalysisFeed.h"
#include "kit/dsp/filters/StereoFilterChain.h"
#include "kit/effect/EffectSound.h"

#include <atomic>

namespace Vantor
{

class SelvaneAudioProcessor;

/** Runs the six bands with the values of the parameters. */
class SelvaneSound final : public EffectSound
{
public:
    SelvaneSound (EqParameterHandles&, const std::atomic<int>& soloBand, AnalysisFeed&);

    void prepare (double sampleRate, int maximumBlockSize, int numChannels) override;
    void reset() noexcept override { forgetSignal(); }
    void forgetSignal() noexcept override { filters.reset(); }
    void process (juce::AudioBuffer<float>&) noexcept override;

private:
    EqParameterHandles& parameters;
    /* Atomic, because the window sets the band on the message thread while process reads it. */
    const std::atomic<int>& soloBand;
    AnalysisFeed& analysisFeed;
    StereoFilterChain filters;
    double currentSampleRate = 44100.0;
};

std::unique_ptr<EffectSound> makeSound (SelvaneAudioProcessor&);

}
