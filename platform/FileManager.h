#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Platform
{

/** Opens the system's file manager where this file or folder lies. */
void showInFileManager (const juce::File&);

}
