#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Platform
{

/** A new GUID as text, in braces and upper case: "{0F8FAD5B-D9CB-469F-A165-70867728950E}". */
juce::String createGuidText();

}
