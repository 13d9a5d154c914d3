#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <vector>

namespace Vantor::Rack
{

/** The rack's own eight parameters. The first five stand for the controls of a linked interface's channel. */
class RackParameters final : private juce::AudioProcessorParameter::Listener
{
public:
    /** Adds them to the processor, which owns them and must have no others yet. */
    explicit RackParameters (juce::AudioProcessor&);
    ~RackParameters() override;

    // A DAW knows them by their place.
    juce::AudioParameterFloat& inputGain;
    juce::AudioParameterFloat& mixerFader;
    juce::AudioParameterFloat& mixerPan;
    juce::AudioParameterBool& mixerMute;
    juce::AudioParameterBool& mixerSolo;
    juce::AudioParameterFloat& inputTrim;
    juce::AudioParameterFloat& outputTrim;
    juce::AudioParameterBool& bypass;

    /** Those that were set since the last call, on whatever thread. */
    std::vector<const juce::AudioProcessorParameter*> takeChanges();

private:
    void parameterValueChanged (int index, float) override { changeMarks |= 1u << index; }
    void parameterGestureChanged (int, bool) override {}

    const juce::Array<juce::AudioProcessorParameter*> all;
    std::atomic<unsigned> changeMarks { 0 }; // a bit for each

    JUCE_DECLARE_NON_COPYABLE (RackParameters)
};

}
