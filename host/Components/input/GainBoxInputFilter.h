#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Lets the user type only what can be a preamp's gain: a number below 128 without a sign. */
class GainBoxInputFilter final : public juce::TextEditor::InputFilter
{
public:
    explicit GainBoxInputFilter (bool shouldBeIntegerOnly) : integerOnly (shouldBeIntegerOnly) {}

    juce::String filterNewText (juce::TextEditor&, const juce::String& input) override;

private:
    const bool integerOnly;
};

}
