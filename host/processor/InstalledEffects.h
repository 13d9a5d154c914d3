#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** The effects in the list of Vantor's plug-in folder. Nothing outside that folder is ever loaded. */
class InstalledEffects
{
public:
    /** Reads the list. Without a readable one nothing is installed. */
    InstalledEffects();

    /** Finds the plug-in for an effect type, and returns false when it is not installed. */
    [[nodiscard]] bool find (int effectType, juce::PluginDescription& result) const;

    const juce::KnownPluginList& getList() const noexcept { return list; }

private:
    void loadKnownPluginList();

    juce::KnownPluginList list;
};

}
