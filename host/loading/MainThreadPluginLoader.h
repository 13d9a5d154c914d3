#pragma once

#include "host/processor/InstalledEffects.h"
#include "host/processor/LoadFailure.h"
#include "host/processor/Rack.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <functional>
#include <map>
#include <memory>
#include <utility>

namespace Vantor::Mirel
{

/** Finds an effect's plug-in and creates it, and remembers why that failed. Belongs to the RackLoader. Message thread. */
class MainThreadPluginLoader
{
public:
    /** Creates a plug-in, or returns nullptr when it fails to start. */
    using CreatePlugin = std::function<std::unique_ptr<juce::AudioPluginInstance> (const juce::PluginDescription&, double sampleRate, int blockSize)>;

    static std::unique_ptr<juce::AudioPluginInstance> createVstPlugin (const juce::PluginDescription&, double sampleRate, int blockSize);

    MainThreadPluginLoader (const InstalledEffects&, CreatePlugin);

    /** Returns nullptr when the effect is not installed or fails to start. A plug-in may run the message loop while it is
        created.
    */
    std::unique_ptr<juce::AudioPluginInstance> load (Rack, int effectType, double sampleRate, int blockSize);

    /** Returns the result of the last attempt to load this effect type for the rack. */
    LoadFailure getLoadFailure (Rack, int effectType) const;

private:
    const InstalledEffects& installedEffects;
    const CreatePlugin createPlugin;
    std::map<std::pair<Rack, int>, LoadFailure> failures; // by rack and effect type

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (MainThreadPluginLoader)
};

}
