#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** White figures in a black well, for the boxes of fader and gain. They stay in their place while somebody types. */
class NumberBoxLNF final : public juce::LookAndFeel_V4
{
public:
    NumberBoxLNF();

    void drawLabel (juce::Graphics&, juce::Label&) override;
    juce::Font getLabelFont (juce::Label&) override;
    void drawTextEditorOutline (juce::Graphics&, int, int, juce::TextEditor&) override {}
};

}
