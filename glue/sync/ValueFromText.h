#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Reads a value of the kind that a property holds now; other kinds than numbers, texts and switches give none.
    Returns what to tell the user when the text is no such value.
*/
juce::String valueFromText (const juce::String& text, const juce::var& currentValue, juce::var& value);

}
