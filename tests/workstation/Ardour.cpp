#include "tests/workstation/Ardour.h"

#include "platform/Folders.h"
#include "tools/plugin-host/EffectList.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

constexpr auto luaShell = "/usr/bin/ardour7-lua";
constexpr auto libraryFolder = "/usr/lib/ardour7";

/** The output goes to the string. */
bool execute (const juce::StringArray& command, juce::String& output)
{
    // A plug-in that hangs would hold Ardour for ever. The shell tells the result, which the framework loses at times.
    juce::StringArray limited { "sh", "-c", "timeout -s KILL 180 \"$@\" < /dev/null && echo succeeded", "sh" };
    limited.addArray (command);

    juce::ChildProcess process;
    output = process.start (limited) ? process.readAllProcessOutput() : juce::String();
    return output.endsWith ("succeeded\n");
}

/** Hides a control application that runs on this machine, where the system allows that. */
juce::StringArray inOwnNetwork (const juce::StringArray& command)
{
    juce::String output;
    juce::StringArray result;

    if (execute ({ "unshare", "--map-root-user", "--net", "true" }, output))
        result = { "unshare", "--map-root-user", "--net" };

    result.addArray (command);
    return result;
}

/** The Lua shell never scans by itself. */
void scan (const juce::String& scanner, const juce::File& plugin)
{
    const juce::String folder (libraryFolder);
    juce::String output;

    EXPECT_TRUE (execute ({ "env", "LD_LIBRARY_PATH=" + folder, folder + "/" + scanner, plugin.getFullPathName() }, output))
        << output;
}

}

bool Ardour::isInstalled()
{
    return juce::File (luaShell).existsAsFile();
}

Ardour::Ardour()
{
    // Ardour and VantorMirel load the same libraries, so that their threads can meet in them.
    const auto vst2Folder = Platform::pluginFolder().getChildFile ("VST"), vst3Folder = getHome().getChildFile (".vst3");
    EXPECT_TRUE (vst2Folder.createDirectory());

    for (const auto& library : juce::File (VANTOR_PLUGINS).findChildFiles (juce::File::findFiles, false, "*.so"))
    {
        // Ardour doesn't find a library that it has scanned in the second in which it was written.
        const auto installed = vst2Folder.getChildFile (library.getFileName());
        EXPECT_TRUE (library.copyFileTo (installed));
        EXPECT_TRUE (installed.setLastModificationTime (juce::Time::getCurrentTime() - juce::RelativeTime::minutes (1)));
        scan ("ardour-vst-scanner", installed);
    }

    for (const auto& bundle : juce::File (VANTOR_PLUGINS).findChildFiles (juce::File::findDirectories, false, "*.vst3"))
    {
        const auto installed = vst3Folder.getChildFile (bundle.getFileName());
        EXPECT_TRUE (bundle.copyDirectoryTo (installed));

        for (const auto& file : installed.findChildFiles (juce::File::findFiles, true))
            EXPECT_TRUE (file.setLastModificationTime (juce::Time::getCurrentTime() - juce::RelativeTime::minutes (1)));

        scan ("ardour-vst3-scanner", installed);
    }

    juce::String error;
    EXPECT_TRUE (Hosting::writeEffectList (error)) << error;

    juce::XmlElement settings ("Ardour");
    auto* option = settings.createNewChildElement ("Config")->createNewChildElement ("Option");
    option->setAttribute ("name", "plugin-path-lxvst");
    option->setAttribute ("value", vst2Folder.getFullPathName());

    const auto settingsFile = getHome().getChildFile (".config/ardour7/config");
    EXPECT_TRUE (settingsFile.create() && settings.writeTo (settingsFile));
}

juce::StringArray Ardour::run (const juce::File& script, const juce::StringArray& arguments) const
{
    juce::StringArray command { luaShell, "--", script.getFullPathName() };
    command.addArray (arguments);

    juce::String output;
    EXPECT_TRUE (execute (inOwnNetwork (command), output)) << output.getLastCharacters (500);
    return juce::StringArray::fromLines (output);
}

}
