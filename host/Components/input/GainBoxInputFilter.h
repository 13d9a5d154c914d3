#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Lets through the keystrokes that make a preamp's gain: no sign, and less than 128. */
class GainBoxInputFilter final : public juce::TextEditor::InputFilter
{
public:
    explicit GainBoxInputFilter (bool shouldBeIntegerOnly) : integerOnly (shouldBeIntegerOnly) {}

    juce::String filterNewText (juce::TextEditor&, const juce::String& input) override;

private:
    const bool integerOnly;
};

}
