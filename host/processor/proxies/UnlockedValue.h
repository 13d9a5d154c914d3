#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** Reads and sets a hosted plug-in's parameter without a lock, for threads that must not wait.

    The framework locks a VST plug-in for each parameter access, and also while the plug-in opens its window or saves its
    state. VST allows parameter access at any time, so this class calls the plug-in directly.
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
