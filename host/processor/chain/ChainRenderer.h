#pragma once

#include "host/processor/HostedPlugin.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <vector>

namespace Vantor::Mirel
{

/** Runs plug-ins in series on mono or stereo audio, adapting the channel count between them. The message thread creates a
    new renderer for each change of a chain, with all the memory that the audio thread needs.
*/
class ChainRenderer
{
public:
    /** The plug-ins must be prepared for this block size. An empty chain passes numPassingChannels and silences the
        others.
    */
    ChainRenderer (std::vector<HostedPlugin::Ptr>, int maximumBlockSize, int numPassingChannels);

    /** Splits blocks that are too long. `passing` is the share of dry signal while the chain's bypass fades. Audio
        thread.
    */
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
    juce::AudioBuffer<float> furtherChannels; // for plug-ins with more channels than the block
    juce::HeapBlock<float*> channels; // the block's channels, then the further ones
    juce::AudioBuffer<float> beforeChain, beforeStage; // the dry signal, for fades
    juce::MidiBuffer midi;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChainRenderer)
};

}
