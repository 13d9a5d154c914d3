/*
 * Feeds parameter values to a tube equaliser channel while it processes audio. The constructor
 * links each parameter to a channel control, and process cuts each block into short runs, setting
 * new targets and moving the controls between them.
 */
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

    // Places 20, 30 and 60 become 0, 0.25 and 1. The first and last must differ, since their
    // distance is the divisor. A knob has no places and gets an empty list.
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
    // This comes first because the control rate is read from it below.
    controlSteps.prepare (sampleRate);
    channel->setSampleRate (static_cast<float> (sampleRate));
    channel->setControlRate (controlSteps.getRate());
}

void TubeEqSound::reset() noexcept
{
    channel->reset();
    controlSteps.reset();
}

void TubeEqSound::readControls() noexcept
{
    const bool isSwitchedIn = isIn;

    for (const auto& link : links)
    {
        const auto value = link.parameter.getTargetValue();
        // For a switch, the value is the step's index into positions.
        const auto position = link.positions.empty() ? link.parameter.convertTo0to1 (value) : link.positions[static_cast<std::size_t> (value)];
        // Switched out, level knobs go to 0 while the other controls keep their positions.
        channel->setTarget (link.control, isSwitchedIn || ! link.isLevel ? position : 0.0f);
    }
}

void TubeEqSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto update = [this] {
        // When not following, the controls still move towards their last targets.
        if (isFollowing)
            readControls();

        return channel->stepControls();
    };

    controlSteps.run (audio.getNumSamples(), update, [&] (int start, int length) {
        auto* left = audio.getWritePointer (0, start);

        if (audio.getNumChannels() > 1)
            channel->processStereo (left, audio.getWritePointer (1, start), length);
        else
            channel->processMono (left, length);
    });
}

}
