#pragma once

#include "kit/dsp/Glide.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>
#include <utility>

namespace Vantor::Mirel
{

/** A plug-in that runs in a chain. Everybody who may still use it has a share in it: its effect, the audio thread's renderer,
    the parameters that workstations set. Shares are taken and given back on the message thread only.
*/
struct HostedPlugin
{
    using Ptr = std::shared_ptr<HostedPlugin>;

    explicit HostedPlugin (std::unique_ptr<juce::AudioPluginInstance> plugin) : instance (std::move (plugin)) {}

    /** For plug-ins without a bypass of their own. */
    std::atomic<bool> isBypassed { false };

    /** The audio thread's own: how much of the sound passes the plug-in by while it comes or goes. */
    Glide passing;

    /** Its effect has left the chain, and it fades until this time. */
    std::atomic<bool> isLeaving { false };
    juce::uint32 endOfFade = 0;

    /** Listens to the plug-in, which can call it on any thread until its end. */
    std::shared_ptr<void> listener;

    /** The chain's own: whether it can run. */
    bool isPrepared = false;

    const std::unique_ptr<juce::AudioPluginInstance> instance;
};

}
