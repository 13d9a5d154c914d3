#pragma once

#include "kit/effect/ControlSteps.h"
#include "kit/effect/EffectSound.h"
#include "kit/parameters/AudioParameterSmoothedFloat.h"
#include "kit/vintage/TubeEqChannel.h"

#include <memory>
#include <vector>

namespace Vantor
{

/** Runs a tube equaliser with the values of its parameters. */
class TubeEqSound final : public EffectSound
{
public:
    /** Where a parameter leads. */
    struct Link
    {
        AudioParameterSmoothedFloat& parameter;
        unsigned control;
        bool isLevel = false; // at 0 while the equaliser is not in
        std::vector<float> steps {}; // the control's positions for a switch; none for a knob
    };

    /** @param switchedIn  "off" makes the levels flat; the tube goes on colouring the sound */
    TubeEqSound (std::unique_ptr<TubeEqChannel>, const juce::AudioParameterBool& switchedIn, std::vector<Link>);

    /** The positions of a switch whose control counts evenly in these values, from the first to the last. */
    static std::vector<float> spread (std::vector<float> values);

    void prepare (double sampleRate, int maximumBlockSize, int numChannels) override;
    void process (juce::AudioBuffer<float>&) noexcept override;

private:
    bool isDue (const Link&) noexcept;
    bool updateControls() noexcept;

    const std::unique_ptr<TubeEqChannel> channel;
    const juce::AudioParameterBool& isIn;
    const std::vector<Link> links;

    ControlSteps controlSteps;
    bool wasIn = true;
    bool readsAll = true; // at the next update, whether they move or not
};

}
