#include "tools/plugin-host/PluginLoader.h"

namespace Vantor::Hosting
{

namespace
{

/** On Windows the framework loads a VST3 by the library inside its folder. */
juce::File loadableFile (const juce::File& file)
{
#if JUCE_WINDOWS
    if (file.isDirectory())
        return file.getChildFile ("Contents\\x86_64-win").getChildFile (file.getFileName());
#endif

    return file;
}

}

PluginLoader::PluginLoader()
{
    formats.addDefaultFormats();
}

juce::OwnedArray<juce::PluginDescription> PluginLoader::describe (const juce::File& file)
{
    juce::OwnedArray<juce::PluginDescription> found;
    const auto path = loadableFile (file).getFullPathName();

    for (auto* format : formats.getFormats())
        if (format->fileMightContainThisPluginType (path))
            format->findAllTypesForFile (found, path);

    return found;
}

std::unique_ptr<juce::AudioPluginInstance> PluginLoader::load (const juce::File& file, juce::String& error)
{
    if (! file.exists())
    {
        error = "There is no file " + file.getFullPathName();
        return {};
    }

    const auto found = describe (file);

    if (found.isEmpty())
    {
        error = file.getFullPathName() + " is no plug-in that this machine can load";
        return {};
    }

    constexpr double sampleRate = 48000.0;
    constexpr int blockSize = 512;
    auto plugin = formats.createPluginInstance (*found.getFirst(), sampleRate, blockSize, error);

    if (plugin == nullptr)
        error = file.getFullPathName() + " could not be loaded: " + error;

    return plugin;
}

}
