#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Platform
{

/** The operating system's id of this process. */
int processId() noexcept;

/** The full path of the program that has loaded this plug-in. */
juce::String hostPath();

/** That program's name: its file name up to the first full stop. */
juce::String hostName();

}
