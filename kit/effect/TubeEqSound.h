#pragma once

#include "kit/dsp/ControlSteps.h"
#include "kit/effect/EffectSound.h"
#include "kit/effect/TubeEqParameters.h"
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
    /** Where a parameter leads. */
    struct Link
    {
        AudioParameterSmoothedFloat& parameter;
        unsigned control;
        bool isLevel;
        std::vector<float> positions; // of the control, for the steps of a switch
    };

    bool isDue (const Link&) noexcept;
    bool updateParameters() noexcept;

    const std::unique_ptr<TubeEqChannel> channel;
    const juce::AudioParameterBool& isIn;
    std::vector<Link> links;

    ControlSteps controlSteps;
    bool wasIn = true;
    bool readsAll = true; // at the next update, whether they move or not
};

}
