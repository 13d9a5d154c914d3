/*
 * Builds the paths from two roots, which differ on Windows and are one folder elsewhere. Nothing
 * is created or looked up on disk, so a returned file or folder may not exist.
 */
#include "platform/Folders.h"

#if defined(_WIN32)
 #include <shlobj.h>
#endif

namespace Vantor::Platform
{

namespace
{

#if defined(_WIN32)

juce::File programFiles()
{
    return juce::File::getSpecialLocation (juce::File::globalApplicationsDirectory);
}

juce::File commonProgramFiles()
{
    wchar_t path[MAX_PATH] = {};
    SHGetFolderPathW (nullptr, CSIDL_PROGRAM_FILES_COMMON, nullptr, SHGFP_TYPE_CURRENT, path);
    return juce::File (juce::String (path));
}

#else

juce::File programFiles()
{
    return juce::File::getSpecialLocation (juce::File::userHomeDirectory).getChildFile (".local/share");
}

juce::File commonProgramFiles()
{
    return programFiles();
}

#endif

}

juce::File pluginFolder()
{
    return programFiles().getChildFile ("Vantor").getChildFile ("Plug-Ins");
}

juce::File pluginListFile()
{
    return pluginFolder().getChildFile ("VantorPlugins.kpl");
}

// Outside Windows, a product called "X" has its presets in ~/.local/share/Vantor/X/Presets.
juce::File sharedPresetFolder (const juce::String& productName)
{
    return commonProgramFiles().getChildFile ("Vantor").getChildFile (productName).getChildFile ("Presets");
}

}
