#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Lets the user type only a level on the fader's scale, with at most one decimal place. */
class VolumeBoxInputFilter final : public juce::TextEditor::InputFilter
{
public:
    juce::String filterNewText (juce::TextEditor&, const juce::String& input) override;
};

}
