#pragma once

#include "host/processor/HostedPlugin.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <vector>

namespace Vantor::Mirel
{

/** Runs plug-ins one after the other on a sound of one or two channels, and fits each to what comes before it. The message
    thread makes a new one for each change of a chain, so that the audio thread needs nothing but what it finds here.
*/
class ChainRenderer
{
public:
    /** The plug-ins are prepared for blocks of this size. Without any, this many channels pass, and the others are silent. */
    ChainRenderer (std::vector<HostedPlugin::Ptr>, int maximumBlockSize, int numPassingChannels);

    /** Audio thread. Longer blocks are divided. While the glide moves, it tells how much of the sound passes all plug-ins by. */
    void process (juce::AudioBuffer<float>&, juce::AudioPlayHead*, Glide& passing) noexcept;

private:
    struct Stage
    {
        HostedPlugin::Ptr plugin;
        int numInputs, numOutputs;
    };

    void processPart (juce::AudioBuffer<float>&, juce::AudioPlayHead*) noexcept;
    int run (const Stage&, int numSounding, int numSamples, juce::AudioPlayHead*) noexcept;
    void fit (int numSources, int numDestinations, int numSamples) noexcept;

    const int blockSize, numPassing;
    std::vector<Stage> stages;
    juce::AudioBuffer<float> furtherChannels; // which only the plug-ins have
    juce::HeapBlock<float*> channels; // those of the block, then these
    juce::AudioBuffer<float> beforeChain, beforeStage; // for fades
    juce::MidiBuffer midi;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChainRenderer)
};

}
