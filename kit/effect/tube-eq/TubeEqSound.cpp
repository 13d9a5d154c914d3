#include "kit/effect/tube-eq/TubeEqSound.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

/** Scales the places so that the first is 0 and the last is 1. */
std::vector<float> findPositions (const std::vector<float>& places)
{
    std::vector<float> positions;

    for (const auto place : places)
        positions.push_back ((place - places.front()) / (places.back() - places.front()));

    return positions;
}

}

TubeEqSound::TubeEqSound (std::unique_ptr<TubeEqChannel> channelToRun, const juce::AudioProcessorValueTreeState& state,
                          const TubeEqParameters::Controls& controls)
    : channel (std::move (channelToRun)), isIn (TubeEqParameters (state).isIn)
{
    for (const auto& control : controls)
        links.push_back ({ ParameterReference (state, control.id),
                           control.channelControl,
                           control.kind == TubeEqControl::level,
                           findPositions (control.places) });
}

void TubeEqSound::prepare (double sampleRate, int, int)
{
    channel->setSampleRate (static_cast<float> (sampleRate));
    controlSteps.prepare (sampleRate);
}

void TubeEqSound::reset() noexcept
{
    channel->reset();
    controlSteps.reset();
    readsAll = true;
}

bool TubeEqSound::isDue (const Link& link) noexcept
{
    return (wasIn || ! link.isLevel) && (readsAll || link.parameter.isSmoothing());
}

bool TubeEqSound::updateParameters() noexcept
{
    const bool nowIn = isIn;
    auto hasChanged = nowIn != wasIn;

    if (hasChanged)
    {
        wasIn = nowIn;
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
        const auto isSwitch = ! link.positions.empty();
        channel->setControl (link.control, isSwitch ? link.positions[static_cast<std::size_t> (value)] : link.parameter.convertTo0to1 (value));
        hasChanged = true;
    }

    if (hasChanged)
        channel->updateCoefficients();

    readsAll = false;
    return hasChanged;
}

void TubeEqSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto update = [this] { return updateParameters(); };

    controlSteps.run (audio.getNumSamples(), update, [&] (int start, int length) {
        auto* left = audio.getWritePointer (0, start);

        if (audio.getNumChannels() > 1)
            channel->processStereo (left, audio.getWritePointer (1, start), length);
        else
            channel->processMono (left, length);
    });
}

}
