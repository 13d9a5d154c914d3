#pragma once

#include <juce_audio_basics/juce_audio_basics.h>
#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>

namespace Vantor
{

/** A float parameter whose changes reach the sound as a short linear ramp, in the parameter's own units.

    It can be set on any thread; only the audio thread starts and steps the ramp.
*/
class AudioParameterSmoothedFloat : public juce::AudioParameterFloat
{
public:
    AudioParameterSmoothedFloat (const juce::ParameterID&, const juce::String& name, juce::NormalisableRange<float>,
                                 float defaultValue, const juce::AudioParameterFloatAttributes& = {});

    /** Ends any ramp at its target; call it while no audio is running. Before the first call, changes take effect at once. */
    void prepare (double sampleRate, double rampLengthSeconds) noexcept;

    /** Audio thread: jumps to the target value. */
    void finishRamp() noexcept { smoother.setCurrentAndTargetValue (target); }

    /** Audio thread. */
    float getNextValue() noexcept;

    /** Audio thread: whether the next value can differ from the last one. */
    bool isSmoothing() noexcept;

    /** Any thread: returns the value at the end of the ramp. */
    float getTargetValue() const noexcept { return target; }

protected:
    void valueChanged (float newValue) override { setTargetValue (newValue); }

    /** Any thread. */
    void setTargetValue (float newValue) noexcept;

private:
    std::atomic<float> target;
    juce::LinearSmoothedValue<float> smoother;
};

/** A parameter that is saved with the effect, but not offered for automation. */
class NonAutomatedAudioParameterSmoothedFloat : public AudioParameterSmoothedFloat
{
public:
    using AudioParameterSmoothedFloat::AudioParameterSmoothedFloat;
    bool isAutomatable() const override { return false; }
};

/** A parameter that is saved with the effect, but not offered for automation. */
class NonAutomatedAudioParameterBool : public juce::AudioParameterBool
{
public:
    using AudioParameterBool::AudioParameterBool;
    bool isAutomatable() const override { return false; }
};

}
