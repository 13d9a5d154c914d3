/*
 * Checks each piece of text typed into the volume box against what is already there, and lets it
 * through, replaces it or drops it.
 */
#include "host/Components/strip/VolumeBoxInputFilter.h"

#include "host/Components/strip/FaderScale.h"
#include "host/Components/strip/NumberText.h"

#include <algorithm>

namespace Vantor::Mirel
{

juce::String VolumeBoxInputFilter::filterNewText (juce::TextEditor& editor, const juce::String& input)
{
    if (input.isEmpty() || ! juce::String (signedNumberCharacters).contains (input))
        return {};

    const auto current = editor.getText().removeCharacters (editor.getHighlightedText());

    // One decimal place is the limit: after "1.5" nothing more is accepted, and after "1." a digit
    // but no second point.
    if (current.containsChar ('.') && (! current.endsWithChar ('.') || input == "."))
        return {};

    // This holds if everything is selected or the box is empty, so the input starts a new number:
    // "9" becomes "6" and "." becomes "0".
    if (editor.getHighlightedRegion().getLength() == editor.getTotalNumChars())
        return input == "-" ? input : juce::String (std::min (input.getIntValue(), static_cast<int> (maxVolumeDb)));

    // A minus can only start a number, which the branch above handles.
    if (input.containsChar ('-'))
        return {};

    // New characters are checked as if they were typed at the end, wherever the caret is.
    const auto result = current + input;
    // The lower bound leaves room for decimals: "-60.5" can be typed and is limited later by
    // Volume, while "-61" and "6.5" are refused.
    const auto fits = current.containsChar ('-') ? result.getDoubleValue() > minVolumeDb - 1.0
                                                 : result.getDoubleValue() <= maxVolumeDb;
    return fits ? input : juce::String();
}

}
