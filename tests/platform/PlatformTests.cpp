#include "platform/Folders.h"
#include "platform/Guid.h"
#include "platform/Process.h"
#include "tests/support/TemporaryHome.h"

#include <gmock/gmock.h>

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

}
