/*
 * Listens to one processor and appends a mark to the string of the parameter concerned as each
 * callback arrives. The log removes itself in its destructor, so the processor must outlive it.
 */
#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <map>
#include <string>

namespace Vantor::Test
{

/** Writes down what a DAW hears of each parameter: "(" and ")" for a gesture, and "v" for one or more values. */
class GestureLog final : private juce::AudioProcessorListener
{
public:
    explicit GestureLog (juce::AudioProcessor& processorToHear) : processor (processorToHear) { processor.addListener (this); }
    ~GestureLog() override { processor.removeListener (this); }

    /* A parameter that was never touched gives an empty string. */
    std::string operator[] (const juce::AudioProcessorParameter& parameter) { return heard[parameter.getParameterIndex()]; }

private:
    void audioProcessorParameterChanged (juce::AudioProcessor*, int index, float) override
    {
        /* Runs of values shrink to one mark: a gesture with three values reads "(v)", however
           finely a drag is divided. */
        if (! heard[index].ends_with ('v'))
            heard[index] += 'v';
    }

    void audioProcessorParameterChangeGestureBegin (juce::AudioProcessor*, int index) override { heard[index] += '('; }
    void audioProcessorParameterChangeGestureEnd (juce::AudioProcessor*, int index) override { heard[index] += ')'; }
    void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails&) override {}

    juce::AudioProcessor& processor;
    std::map<int, std::string> heard;
};

}
