#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** The value of a hosted plug-in's parameter, for threads that must not wait.

    The framework locks a VST plug-in for each use of a parameter, and also while the plug-in opens its window or writes its
    state. VST allows a host to read and set parameters at any time, so this turns to the plug-in itself.
*/
class UnlockedValue
{
public:
    UnlockedValue (const juce::AudioPluginInstance&, juce::AudioProcessorParameter&);

    /** Any thread, while the plug-in lives. */
    float get() const;
    void set (float newValue) const;

private:
    juce::AudioProcessorParameter& parameter;
    AEffect* vst = nullptr; // null for other plug-ins
};

}
