#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Draws a NumberBox: white figures on black, which stay in their place while the user edits them. */
class NumberBoxLNF final : public juce::LookAndFeel_V4
{
public:
    NumberBoxLNF();

    void drawLabel (juce::Graphics&, juce::Label&) override;
    juce::Font getLabelFont (juce::Label&) override;
    void drawTextEditorOutline (juce::Graphics&, int, int, juce::TextEditor&) override {}
};

}
