#pragma once

#include <juce_core/juce_core.h>

/** The two folders that every user of the machine shares. On Linux they lie in ~/.local/share, so a test
    that gives itself a home of its own moves them too; nothing else does. */
namespace Vantor::Platform
{

/** Where Vantor's plug-ins are installed. The effects that VantorMirel loads are in its subfolder "VST". */
juce::File pluginFolder();

/** The file that lists the installed effects for VantorMirel: a juce::KnownPluginList as XML. */
juce::File pluginListFile();

/** The presets that come with a product. */
juce::File sharedPresetFolder (const juce::String& productName);

}
