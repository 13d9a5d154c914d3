#include "host/Components/input/GainBoxInputFilter.h"

namespace Vantor::Mirel
{

juce::String GainBoxInputFilter::filterNewText (juce::TextEditor& editor, const juce::String& input)
{
    constexpr auto limit = 128.0;

    if (input.isEmpty() || ! juce::String (integerOnly ? "0123456789" : "0123456789.").contains (input))
        return {};

    if (editor.getHighlightedRegion().getLength() == editor.getTotalNumChars())
        return input;

    // New characters are checked as if they were typed at the end, wherever the caret is.
    return (editor.getText() + input).getDoubleValue() < limit ? input : juce::String();
}

}
