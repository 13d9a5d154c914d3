#pragma once

#include "platform/Folders.h"
#include "tests/support/TemporaryHome.h"
#include "tools/plugin-host/EffectList.h"

#include <gtest/gtest.h>

#include <initializer_list>

namespace Vantor::Test
{

/** Effects as they are installed for VantorMirel, in a home folder of the test's own. */
class EffectInstallation
{
public:
    EffectInstallation (std::initializer_list<const char*> libraries)
    {
        const auto folder = Platform::pluginFolder().getChildFile ("VST");
        folder.createDirectory();

        for (const auto* library : libraries)
            EXPECT_TRUE (juce::File (VANTOR_PLUGINS).getChildFile (library).copyFileTo (folder.getChildFile (library)));

        juce::String error;
        EXPECT_TRUE (Hosting::writeEffectList (error)) << error;
    }

private:
    const TemporaryHome home;
};

}
