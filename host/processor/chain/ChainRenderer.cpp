#include "host/processor/chain/ChainRenderer.h"

#include <algorithm>

namespace Vantor::Mirel
{

namespace
{

/** The gain on both channels when they are summed to mono. Identical channels come out 3 dB louder. */
constexpr auto stereoToMonoTrim = 0.70794578f; // -3 dB

}

ChainRenderer::ChainRenderer (std::vector<HostedPlugin::Ptr> plugins, int maximumBlockSize, int numPassingChannels)
    : blockSize (maximumBlockSize), numPassing (numPassingChannels)
{
    int numChannels = 2;

    for (auto& plugin : plugins)
    {
        const auto& instance = *plugin->instance;
        stages.push_back ({ std::move (plugin), instance.getTotalNumInputChannels(), instance.getTotalNumOutputChannels() });
        numChannels = std::max ({ numChannels, stages.back().numInputs, stages.back().numOutputs });
    }

    furtherChannels.setSize (numChannels, blockSize);
    channels.malloc (numChannels);

    if (! stages.empty())
        for (auto* buffer : { &beforeChain, &beforeStage })
            buffer->setSize (2, blockSize);
}

void ChainRenderer::process (juce::AudioBuffer<float>& buffer, juce::AudioPlayHead* playHead, Glide& passing) noexcept
{
    if (stages.empty())
    {
        passing.skip (buffer.getNumSamples());

        for (int i = numPassing; i < buffer.getNumChannels(); ++i)
            buffer.clear (i, 0, buffer.getNumSamples());

        return;
    }

    for (int start = 0; start < buffer.getNumSamples(); start += blockSize)
    {
        juce::AudioBuffer<float> part (buffer.getArrayOfWritePointers(), buffer.getNumChannels(), start, std::min (blockSize, buffer.getNumSamples() - start));
        const auto isFading = passing.isMoving();

        if (! isFading && passing.getValue() == 1.0f)
            return;

        for (int i = 0; i < std::min (part.getNumChannels(), 2) && isFading; ++i)
            beforeChain.copyFrom (i, 0, part, i, 0, part.getNumSamples());

        processPart (part, playHead);
        passing.crossfade (part, beforeChain);
    }
}

void ChainRenderer::processPart (juce::AudioBuffer<float>& part, juce::AudioPlayHead* playHead) noexcept
{
    const auto numOwn = std::min (part.getNumChannels(), 2);
    const auto numSamples = part.getNumSamples();

    for (int i = 0; i < furtherChannels.getNumChannels(); ++i)
        channels[i] = i < numOwn ? part.getWritePointer (i) : furtherChannels.getWritePointer (i - numOwn);

    auto numSounding = numOwn;

    for (const auto& stage : stages)
        numSounding = run (stage, numSounding, numSamples, playHead);

    fit (numSounding, numOwn, numSamples);
}

/** Runs one plug-in, and returns the number of channels that carry audio after it. */
int ChainRenderer::run (const Stage& stage, int numSounding, int numSamples, juce::AudioPlayHead* playHead) noexcept
{
    auto& plugin = *stage.plugin;
    const bool isLeaving = plugin.isLeaving;
    plugin.passing.setTarget (isLeaving ? 1.0f : 0.0f);
    const auto isFading = plugin.passing.isMoving();

    if (isLeaving && ! isFading)
        return numSounding;

    for (int i = 0; i < numSounding && isFading; ++i)
        beforeStage.copyFrom (i, 0, channels[i], numSamples);

    juce::AudioBuffer<float> audio (channels, std::max (stage.numInputs, stage.numOutputs), numSamples);
    fit (numSounding, stage.numInputs, numSamples);

    for (int i = std::min (stage.numInputs, 2); i < audio.getNumChannels(); ++i)
        audio.clear (i, 0, numSamples);

    plugin.instance->setPlayHead (playHead);
    midi.clear();

    if (plugin.isBypassed)
        plugin.instance->processBlockBypassed (audio, midi);
    else
        plugin.instance->processBlock (audio, midi);

    const auto numOutputs = std::min (stage.numOutputs, 2);

    if (! isFading)
        return numOutputs;

    fit (numOutputs, numSounding, numSamples);
    juce::AudioBuffer<float> faded (channels, numSounding, numSamples);
    plugin.passing.crossfade (faded, beforeStage);
    return numSounding;
}

/** Mixes the audio up or down from one channel count to another. */
void ChainRenderer::fit (int numSources, int numDestinations, int numSamples) noexcept
{
    using Operations = juce::FloatVectorOperations;

    if (numSources == 0)
    {
        for (int i = 0; i < std::min (numDestinations, 2); ++i)
            Operations::clear (channels[i], numSamples);
    }
    else if (numSources == 1 && numDestinations >= 2)
    {
        Operations::copy (channels[1], channels[0], numSamples);
    }
    else if (numSources == 2 && numDestinations == 1)
    {
        Operations::multiply (channels[0], stereoToMonoTrim, numSamples);
        Operations::addWithMultiply (channels[0], channels[1], stereoToMonoTrim, numSamples);
    }
}

}
