#include "kit/vintage/TubeEqSound.h"

#include <algorithm>

namespace Vantor
{

TubeEqSound::TubeEqSound (std::unique_ptr<TubeEqChannel> channelToRun, const juce::AudioParameterBool& switchedIn, std::vector<Link> linksToFollow)
    : channel (std::move (channelToRun)), isIn (switchedIn), links (std::move (linksToFollow))
{
}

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
    updateInterval = sampleRate > 136200.0 ? 32 : sampleRate > 68100.0 ? 16
                                                                       : 8;
    samplesToUpdate = 0;
    readsAll = true;
}

bool TubeEqSound::isDue (const Link& link) noexcept
{
    return (wasIn || ! link.isLevel) && (readsAll || link.parameter.isSmoothing());
}

bool TubeEqSound::isMoving() noexcept
{
    return isIn != wasIn || std::any_of (links.begin(), links.end(), [this] (const Link& link) { return isDue (link); });
}

void TubeEqSound::updateControls() noexcept
{
    if (isIn != wasIn)
    {
        wasIn = isIn;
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
        channel->setControl (link.control, isSwitch ? link.steps[static_cast<std::size_t> (value)] : link.parameter.convertTo0to1 (value));
    }

    channel->updateCoefficients();
    readsAll = false;
}

void TubeEqSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    for (int start = 0, length = 0; start < audio.getNumSamples(); start += length)
    {
        const auto moves = isMoving();

        if (samplesToUpdate == 0)
        {
            samplesToUpdate = updateInterval;

            if (moves)
                updateControls();
        }

        // While nothing moves, an update would change nothing, and the rest of the block runs through.
        length = audio.getNumSamples() - start;

        if (moves)
            length = std::min (length, samplesToUpdate);

        samplesToUpdate = (samplesToUpdate + updateInterval - length % updateInterval) % updateInterval;

        auto* left = audio.getWritePointer (0, start);

        if (audio.getNumChannels() > 1)
            channel->processStereo (left, audio.getWritePointer (1, start), length);
        else
            channel->processMono (left, length);
    }
}

}
