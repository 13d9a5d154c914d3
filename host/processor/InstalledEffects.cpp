#include "host/processor/InstalledEffects.h"

#include "host/processor/FxCatalogue.h"
#include "platform/Folders.h"

namespace Vantor::Mirel
{

InstalledEffects::InstalledEffects()
{
    loadKnownPluginList();
}

void InstalledEffects::loadKnownPluginList()
{
    if (const auto xml = juce::parseXML (Platform::pluginListFile()))
        list.recreateFromXml (*xml);
}

bool InstalledEffects::find (int effectType, juce::PluginDescription& result) const
{
    const auto* entry = FxCatalogue::find (effectType);

    if (entry == nullptr)
        return false;

    const auto identifier = FxCatalogue::vstIdentifier (*entry);

    for (const auto& plugin : list.getTypes())
    {
        if (plugin.matchesIdentifierString (identifier)
            && juce::File::createFileWithoutCheckingPath (plugin.fileOrIdentifier).isAChildOf (Platform::pluginFolder()))
        {
            result = plugin;
            return true;
        }
    }

    return false;
}

}
