/*
 * Passes parameter values to a tube channel and runs the audio through it in stretches. process
 * gives controlSteps two callbacks: updateControls, and one that processes a stretch in place. The
 * flags wasIn and readsAll decide through isDue which links an update reads.
 */
#include "kit/vintage/TubeEqSound.h"

#include <algorithm>

namespace Vantor
{

TubeEqSound::TubeEqSound (std::unique_ptr<TubeEqChannel> channelToRun, const juce::AudioParameterBool& switchedIn, std::vector<Link> linksToFollow)
    : channel (std::move (channelToRun)), isIn (switchedIn), links (std::move (linksToFollow))
{
}

// Scales the values so that the first becomes 0 and the last 1: 20, 30, 60 gives 0, 0.25, 1. The
// list must not be empty, and its ends must differ.
std::vector<float> TubeEqSound::spread (std::vector<float> values)
{
    const auto first = values.front(), last = values.back();

    for (auto& value : values)
        value = (value - first) / (last - first);

    return values;
}

void TubeEqSound::prepare (double sampleRate, int, int)
{
    channel->setSampleRate (static_cast<float> (sampleRate));
    controlSteps.prepare (sampleRate);
    readsAll = true;
}

bool TubeEqSound::isDue (const Link& link) noexcept
{
    // Levels are skipped while the equaliser is out, or they would overwrite the zeros that
    // updateControls has set.
    return (wasIn || ! link.isLevel) && (readsAll || link.parameter.isSmoothing());
}

bool TubeEqSound::updateControls() noexcept
{
    const bool nowIn = isIn;
    auto hasChanged = nowIn != wasIn;

    if (hasChanged)
    {
        wasIn = nowIn;
        // Coming back in must restore levels whose parameters are at rest. Going out keeps a full
        // read that is still pending.
        readsAll = readsAll || wasIn;

        for (const auto& link : links)
            if (link.isLevel && ! wasIn)
                channel->setControl (link.control, 0.0f);
    }

    for (const auto& link : links)
    {
        if (! isDue (link))
            continue;

        const auto value = link.parameter.getNextValue();
        const auto isSwitch = ! link.steps.empty();
        // A switch's value is an index into its steps, so 2 picks the third position; a knob's
        // value is scaled to 0 to 1.
        channel->setControl (link.control, isSwitch ? link.steps[static_cast<std::size_t> (value)] : link.parameter.convertTo0to1 (value));
        hasChanged = true;
    }

    if (hasChanged)
        channel->updateCoefficients();

    readsAll = false;
    return hasChanged;
}

void TubeEqSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto update = [this] { return updateControls(); };

    controlSteps.run (audio.getNumSamples(), update, [&] (int start, int length) {
        auto* left = audio.getWritePointer (0, start);

        if (audio.getNumChannels() > 1)
            channel->processStereo (left, audio.getWritePointer (1, start), length);
        else
            channel->processMono (left, length);
    });
}

}
