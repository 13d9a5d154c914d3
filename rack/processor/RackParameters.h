#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <vector>

namespace Vantor::Rack
{

/** The rack's own eight parameters. The first five mirror the controls of a linked interface's channel. RackProcessor
    owns this object.
*/
class RackParameters final : private juce::AudioProcessorParameter::Listener
{
public:
    /** Adds the parameters to the processor, which owns them and must have no others yet. */
    explicit RackParameters (juce::AudioProcessor&);
    ~RackParameters() override;

    // Any thread. The DAW lists the parameters in this order.
    juce::AudioParameterFloat& inputGain;
    juce::AudioParameterFloat& mixerFader;
    juce::AudioParameterFloat& mixerPan;
    juce::AudioParameterBool& mixerMute;
    juce::AudioParameterBool& mixerSolo;
    juce::AudioParameterFloat& inputTrim;
    juce::AudioParameterFloat& outputTrim;
    juce::AudioParameterBool& bypass;

    /** Message thread: returns the parameters that any thread has set since the last call. */
    std::vector<const juce::AudioProcessorParameter*> takeChanges();

private:
    void parameterValueChanged (int index, float) override { changeMarks |= 1u << index; }
    void parameterGestureChanged (int, bool) override {}

    const juce::Array<juce::AudioProcessorParameter*> all;
    std::atomic<unsigned> changeMarks { 0 }; // one bit for each parameter

    JUCE_DECLARE_NON_COPYABLE (RackParameters)
};

}
