#pragma once

#include "host/processor/HostedPlugin.h"
#include "kit/dsp/MuteFade.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <vector>

namespace Vantor::Mirel
{

/** Runs plug-ins in series on mono or stereo audio, adapting the channel count between them. The message thread creates a
    new renderer for each change of a chain, with all the memory that the audio thread needs.
*/
class ChainRenderer
{
public:
    using Plugins = std::vector<HostedPlugin::Ptr>;

    struct Format
    {
        double sampleRate;
        int blockSize;
        int numPassingChannels; // an empty chain silences the others
    };

    /** How the chain begins to be heard. */
    enum class Start
    {
        atOnce,
        fromSilence,
        fromReplaced // the replaced plug-ins play on until the new ones have settled
    };

    /** The plug-ins must be prepared for this format. Those with which both lists begin are not replaced. */
    ChainRenderer (const Format&, const Plugins&, Start, const Plugins& replaced = {});

    /** Whether one list can fade over into the other. It can't if a plug-in stays behind those that are replaced: a compressor
        there would need time to find its gain.
    */
    static bool canReplace (const Plugins& replaced, const Plugins&);

    /** Jumps to the end of all fades. Audio thread. */
    void finishFades() noexcept;

    /** Takes blocks up to the format's size. Audio thread. */
    void process (juce::AudioBuffer<float>&, juce::AudioPlayHead*) noexcept;

    //==============================================================================
    // Message thread.

    /** Lets the audio thread fade the chain out. It stays silent from then on. */
    void silence() noexcept { isEnding = true; }
    bool isSilent() const noexcept { return hasEnded; }

    /** Whether the chain is heard at full level, and no longer that which it has replaced. */
    bool hasSettled() const noexcept { return hasStarted && ! isEnding; }

private:
    struct Stage
    {
        HostedPlugin::Ptr plugin;
        int numInputs, numOutputs;
    };

    using Stages = std::vector<Stage>;

    static Stages makeStages (Plugins::const_iterator first, Plugins::const_iterator last);

    void processStages (int numOwn, int numSamples, juce::AudioPlayHead*) noexcept;
    int run (const Stages&, float** channels, int numSounding, int numSamples, juce::AudioPlayHead*) noexcept;
    static void fit (float** channels, int numSources, int numDestinations, int numSamples) noexcept;

    const int blockSize, numPassing;
    Stages staying, arriving, leaving;

    juce::AudioBuffer<float> furtherChannels; // for plug-ins with more channels than the block
    juce::AudioBuffer<float> leavingAudio;
    juce::HeapBlock<float*> channels, leavingChannels; // the block's channels, then the further ones
    juce::MidiBuffer midi;

    MuteFade level, exchange;
    std::atomic<bool> isEnding { false }, hasEnded { false }, hasStarted;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChainRenderer)
};

}
