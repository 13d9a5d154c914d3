#pragma once

#include "tests/support/TemporaryHome.h"

#include <juce_core/juce_core.h>

namespace Vantor::Test
{

/** Ardour without a window, in a home folder of its own into which all finished plug-ins are installed. */
class Ardour
{
public:
    static bool isInstalled();

    /** Installs the plug-ins, and lets Ardour scan them. */
    Ardour();

    /** Runs a script in Ardour's Lua shell, and returns the lines that it printed. The test fails when the script
        fails or hangs.
    */
    juce::StringArray run (const juce::File& script, const juce::StringArray& arguments) const;

    juce::File getHome() const { return juce::File::getSpecialLocation (juce::File::userHomeDirectory); }

private:
    const TemporaryHome home;
};

}
