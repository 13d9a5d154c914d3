#pragma once

#include "tools/plugin-host/Sound.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Hosting
{

/** What the actions of one command line share: the plug-in, and the settings that earlier actions made. */
struct Session
{
    std::unique_ptr<juce::AudioPluginInstance> plugin;
    Sound input;
    float scale = 1.0f;
};

/** One word of the command line that does something with the plug-in. */
struct Action
{
    const char* name;
    const char* argument; // as the help text names it, or nullptr for none
    const char* help;
    bool (*run) (Session&, const juce::String& argument, juce::String& error);
};

/** The action of this name, or nullptr. */
[[nodiscard]] const Action* findAction (const juce::String& name);

/** A line for each action, in the order in which one uses them. */
juce::String describeActions();

}
