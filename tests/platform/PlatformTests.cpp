#include "platform/Folders.h"
#include "platform/Guid.h"
#include "platform/Process.h"
#include "tests/support/TemporaryHome.h"

#include <gmock/gmock.h>

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <thread>

namespace Vantor::Test
{

TEST (Platform, foldersLieInTheUsersHome)
{
    const TemporaryHome home;
    EXPECT_EQ (Platform::pluginFolder(), home.folder.getChildFile (".local/share/Vantor/Plug-Ins"));
    EXPECT_EQ (Platform::sharedPresetFolder ("Brannic"), home.folder.getChildFile (".local/share/Vantor/Brannic/Presets"));
}

TEST (Platform, guidTextsAreUpperCaseInBracesAndDiffer)
{
    const auto guid = Platform::createGuidText().toStdString();
    EXPECT_THAT (guid, testing::MatchesRegex ("\\{[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}\\}"));
    EXPECT_NE (guid, Platform::createGuidText().toStdString());
}

TEST (Platform, hostIsTheRunningProgram)
{
    EXPECT_TRUE (Platform::hostPath().endsWith ("/platform_tests")) << Platform::hostPath();
    EXPECT_EQ (Platform::hostName(), "platform_tests");
}

/** The framework does so to learn the desktop's colours, while threads of the DAW open and close files. */
TEST (Platform, readingWhatAProgramPrintsClosesNoFileOfAnotherThread)
{
    std::atomic<bool> finished { false };
    int numLost = 0;

    std::thread other ([&] {
        while (! finished)
            if (const auto file = open ("/dev/null", O_RDONLY); close (file) != 0)
                ++numLost;
    });

    for (int i = 0; i < 100; ++i)
    {
        juce::ChildProcess program;
        EXPECT_TRUE (program.start ("echo text"));
        EXPECT_EQ (program.readAllProcessOutput(), "text\n");
    }

    finished = true;
    other.join();
    EXPECT_EQ (numLost, 0);
}

/** The framework enters a folder to load a plug-in or to show a file dialog. The DAW may be saving its project there meanwhile. */
TEST (Platform, onlyProgramsThatTheFrameworkStartsEnterItsWorkingFolder)
{
    const auto folderOfDaw = juce::File::getCurrentWorkingDirectory();
    EXPECT_TRUE (juce::File ("/usr").setAsCurrentWorkingDirectory());

    juce::ChildProcess program;
    EXPECT_TRUE (program.start ("pwd"));
    EXPECT_EQ (program.readAllProcessOutput(), "/usr\n");
    EXPECT_EQ (juce::File::getCurrentWorkingDirectory(), folderOfDaw);
}

}
