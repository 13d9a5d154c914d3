/*
 * Draws a label as a black box with a thin rim, and sets the colours of the editor that opens
 * inside it.
 */
#include "host/LookAndFeels/NumberBoxLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

NumberBoxLNF::NumberBoxLNF()
{
    setColour (juce::Label::textWhenEditingColourId, juce::Colours::white);
    setColour (juce::TextEditor::highlightColourId, HostPalette::level.withAlpha (0.5f));
    setColour (juce::TextEditor::highlightedTextColourId, juce::Colours::white);
    setColour (juce::CaretComponent::caretColourId, juce::Colours::white);
}

void NumberBoxLNF::drawLabel (juce::Graphics& g, juce::Label& label)
{
    const auto area = label.getLocalBounds().toFloat();
    // The black box painted on top leaves just 1 px of this gradient visible, as the rim.
    g.setGradientFill (juce::ColourGradient::vertical (HostPalette::strip, juce::Colour (0xff3e3e42), area));
    g.fillRoundedRectangle (area, 3.0f);
    g.setColour (juce::Colours::black);
    g.fillRoundedRectangle (area.reduced (1.0f), 2.0f);

    // The open editor shows the text itself, so drawing it here too would double the figures.
    if (label.isBeingEdited())
        return;

    g.setColour (juce::Colours::white);
    g.setFont (getLabelFont (label));
    g.drawFittedText (label.getText(), label.getLocalBounds(), juce::Justification::centred, 1, label.getMinimumHorizontalScale());
}

juce::Font NumberBoxLNF::getLabelFont (juce::Label&)
{
    // The label's editor takes this font as well, which keeps the figures the same size during
    // editing.
    return getRobotoRegularFont (10);
}

}
