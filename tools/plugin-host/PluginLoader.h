#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Hosting
{

/** Finds and loads plug-ins in every format that the framework can host. Message thread only. */
class PluginLoader
{
public:
    PluginLoader();

    /** What the plug-ins in a file say of themselves; empty for a file that is no plug-in. Their code runs. */
    [[nodiscard]] juce::OwnedArray<juce::PluginDescription> describe (const juce::File& file);

    /** Loads the first plug-in of a file. Returns nullptr and tells why, in one line, when that fails. */
    [[nodiscard]] std::unique_ptr<juce::AudioPluginInstance> load (const juce::File& file, juce::String& error);

private:
    juce::AudioPluginFormatManager formats;
};

}
