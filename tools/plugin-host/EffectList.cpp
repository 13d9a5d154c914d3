/*
 * Asks each .so and .dll file directly inside the VST folder which plug-ins it holds, and saves
 * the answers as XML.
 */
#include "tools/plugin-host/EffectList.h"

#include "platform/Folders.h"
#include "tools/plugin-host/PluginLoader.h"

namespace Vantor::Hosting
{

bool writeEffectList (juce::String& error)
{
    PluginLoader loader;
    juce::KnownPluginList list;
    const auto files = Platform::pluginFolder().getChildFile ("VST").findChildFiles (juce::File::findFiles, false, "*.so;*.dll");

    for (const auto& file : files)
        for (const auto* plugin : loader.describe (file))
            list.addType (*plugin);

    const auto target = Platform::pluginListFile();

    // With no plug-in found, an empty list is still written and replaces an earlier one.
    if (target.getParentDirectory().createDirectory() && list.createXml()->writeTo (target))
        return true;

    error = target.getFullPathName() + " can't be written";
    return false;
}

}
