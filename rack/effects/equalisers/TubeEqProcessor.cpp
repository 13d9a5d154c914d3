/*
 * Runs a tube equaliser from a table of controls that a derived class supplies. Parameters become
 * channel targets in setTargets, which serves two paths. For the sound, process lets ControlSteps
 * alternate between refreshing the controls and filtering a stretch of audio. For an interface,
 * getDspCoefficients sets up the export channel from the displayed values and reads its
 * coefficients. prepareToPlay must come first, as it gives both channels their sample rate.
 */
#include "rack/effects/equalisers/TubeEqProcessor.h"

#include "rack/effects/CoefficientBlock.h"

namespace Vantor::Rack
{

float hzToTablePosition (float normalisedFrequency, std::span<const float> frequenciesHz) noexcept
{
    const auto hz = frequenciesHz.front() + normalisedFrequency * (frequenciesHz.back() - frequenciesHz.front());
    const auto numIntervals = frequenciesHz.size() - 1;
    std::size_t i = 0;

    // Stops at the last interval, so that i + 1 stays a valid index and the highest frequency
    // gives exactly 1.
    while (i + 1 < numIntervals && frequenciesHz[i + 1] <= hz)
        ++i;

    const auto share = (hz - frequenciesHz[i]) / (frequenciesHz[i + 1] - frequenciesHz[i]);
    return (static_cast<float> (i) + share) / static_cast<float> (numIntervals);
}

TubeEqProcessor::TubeEqProcessor (const EncodableDictionary* saved, std::span<const Control> controlsToUse)
    : FXProcessor (saved), controls (controlsToUse)
{
    createParameters();
}

void TubeEqProcessor::createParameters()
{
    for (const auto& control : controls)
        addFloatParameter ({ .name = control.name, .range = { control.minimum, control.maximum, 0.1f }, .defaultValue = control.minimum });

    addBoolParameter ({ .name = "In", .isOnByDefault = true });
    bindParameterDict();
}

void TubeEqProcessor::setTargets (TubeEqChannel& channel, const ParameterValues& values) const noexcept
{
    // The controls have the indices from 1 to their number, so "In" is one further.
    const auto isIn = values.isOn (static_cast<int> (controls.size()) + 1);
    int index = 1;

    for (const auto& control : controls)
    {
        auto position = (values[index++] - control.minimum) / (control.maximum - control.minimum);

        if (! control.stepsHz.empty())
            position = hzToTablePosition (position, control.stepsHz);

        // While "In" is off only the levels go to 0; frequencies and the other controls keep their
        // positions.
        channel.setTarget (control.channelControl, isIn || ! control.isLevel ? position : 0.0f);
    }
}

void TubeEqProcessor::prepareToPlay (double sampleRate, int)
{
    for (auto* channel : { &getEqChannel(), &getExportChannel() })
        channel->setSampleRate (static_cast<float> (sampleRate));

    // The steps must be prepared before their rate is passed on to the channel.
    steps.prepare (sampleRate);
    getEqChannel().setControlRate (steps.getRate());
    resetSound();
}

void TubeEqProcessor::resetSound() noexcept
{
    getEqChannel().reset();
    steps.reset();
}

bool TubeEqProcessor::refreshFromParameters() noexcept
{
    const auto hasMoved = updateProcessedValues (steps.getRate());
    setTargets (getEqChannel(), ParameterValues::processed (*this));
    // stepControls stands first because it must run each time; after || it would be skipped
    // whenever a value has moved.
    return getEqChannel().stepControls() || hasMoved;
}

void TubeEqProcessor::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto refresh = [this] { return refreshFromParameters(); };

    steps.run (audio.getNumSamples(), refresh, [&] (int start, int length) {
        auto* left = audio.getWritePointer (0, start);

        if (audio.getNumChannels() > 1)
            getEqChannel().processStereo (left, audio.getWritePointer (1, start), length);
        else
            getEqChannel().processMono (left, length);
    });
}

void TubeEqProcessor::refreshExportChannel()
{
    auto& channel = getExportChannel();
    channel.reset(); // so that its controls jump
    setTargets (channel, ParameterValues::displayed (*this));
    channel.stepControls();
}

std::unique_ptr<EncodableArray> TubeEqProcessor::getDspCoefficients (bool stereo, bool)
{
    // Only the mono request yields coefficients.
    if (stereo)
        return nullptr;

    refreshExportChannel();
    const auto& tube = getExportChannel().getTubeStage();
    const auto [first, second, third] = tube.getCubic().getHarmonics();

    CoefficientBlock block (ParameterValues::displayed (*this).isBypassed());
    block.add ({ 2.0f, third, second, first });
    addFilterSections (block);

    for (const auto& section : tube.getToneFilter().getCoefficients())
        block.addSection (section);

    return block.makeSections();
}

}
