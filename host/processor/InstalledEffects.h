#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** The effects that are installed in the maker's plug-in folder, as the list there tells. Nothing outside that folder is
    ever loaded.
*/
class InstalledEffects
{
public:
    /** Reads the list. Without a readable one nothing is installed. */
    InstalledEffects();

    /** What to load for a type of the catalogue; false when it is not installed. */
    [[nodiscard]] bool find (int effectType, juce::PluginDescription& result) const;

    const juce::KnownPluginList& getList() const noexcept { return list; }

private:
    void loadKnownPluginList();

    juce::KnownPluginList list;
};

}
