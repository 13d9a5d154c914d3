#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Parses a text as the type of the current value, which must be a number, a text or a boolean. Returns an error message
    for the user when that fails.
*/
juce::String valueFromText (const juce::String& text, const juce::var& currentValue, juce::var& value);

}
