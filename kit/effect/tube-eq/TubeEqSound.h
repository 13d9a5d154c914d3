#pragma once

#include "kit/dsp/ControlSteps.h"
#include "kit/effect/EffectSound.h"
#include "kit/effect/tube-eq/TubeEqParameters.h"
#include "kit/tube/TubeEqChannel.h"

#include <memory>
#include <vector>

namespace Vantor
{

/** Runs a tube equaliser with the values of its parameters. */
class TubeEqSound final : public EffectSound
{
public:
    TubeEqSound (std::unique_ptr<TubeEqChannel>, const juce::AudioProcessorValueTreeState&, const TubeEqParameters::Controls&);

    void prepare (double sampleRate, int maximumBlockSize, int numChannels) override;
    void reset() noexcept override;
    void forgetSignal() noexcept override { channel->reset(); }
    void process (juce::AudioBuffer<float>&) noexcept override;

private:
    /** Connects a parameter to a control of the channel. */
    struct Link
    {
        AudioParameterSmoothedFloat& parameter;
        unsigned control;
        bool isLevel;
        std::vector<float> positions; // the control's position for each step of a switch
    };

    void readControls() noexcept;

    const std::unique_ptr<TubeEqChannel> channel;
    const juce::AudioParameterBool& isIn;
    std::vector<Link> links;

    ControlSteps controlSteps;
};

}
