#include "host/processor/ChainRenderer.h"

#include <algorithm>

namespace Vantor::Mirel
{

namespace
{

/** What two channels are lowered by before they meet in one: equal ones become louder by 3 dB. */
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
}

void ChainRenderer::process (juce::AudioBuffer<float>& buffer, juce::AudioPlayHead* playHead) noexcept
{
    if (stages.empty())
    {
        for (int i = numPassing; i < buffer.getNumChannels(); ++i)
            buffer.clear (i, 0, buffer.getNumSamples());

        return;
    }

    for (int start = 0; start < buffer.getNumSamples(); start += blockSize)
    {
        juce::AudioBuffer<float> part (buffer.getArrayOfWritePointers(), buffer.getNumChannels(), start, std::min (blockSize, buffer.getNumSamples() - start));
        processPart (part, playHead);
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
    {
        juce::AudioBuffer<float> audio (channels, std::max (stage.numInputs, stage.numOutputs), numSamples);
        fit (numSounding, stage.numInputs, numSamples);

        for (int i = std::min (stage.numInputs, 2); i < audio.getNumChannels(); ++i)
            audio.clear (i, 0, numSamples);

        auto& plugin = *stage.plugin->instance;
        plugin.setPlayHead (playHead);
        midi.clear();

        if (stage.plugin->isBypassed)
            plugin.processBlockBypassed (audio, midi);
        else
            plugin.processBlock (audio, midi);

        numSounding = std::min (stage.numOutputs, 2);
    }

    fit (numSounding, numOwn, numSamples);
}

/** Brings the sound of this many channels into that many. */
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
