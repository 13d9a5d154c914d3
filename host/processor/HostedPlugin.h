#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>
#include <utility>

namespace Vantor::Mirel
{

/** A plug-in that runs in a chain. Its effect, the audio thread's renderer and the proxies share ownership of it. The
    shared pointers are copied and released on the message thread only.
*/
struct HostedPlugin
{
    using Ptr = std::shared_ptr<HostedPlugin>;

    explicit HostedPlugin (std::unique_ptr<juce::AudioPluginInstance> plugin) : instance (std::move (plugin)) {}

    /** Used for plug-ins without a bypass parameter. */
    std::atomic<bool> isBypassed { false };

    /** Keeps the plug-in's listener alive, since the plug-in can call it on any thread until it is deleted. */
    std::shared_ptr<void> listener;

    /** Whether the chain has prepared the plug-in to play. */
    bool isPrepared = false;

    const std::unique_ptr<juce::AudioPluginInstance> instance;
};

}
