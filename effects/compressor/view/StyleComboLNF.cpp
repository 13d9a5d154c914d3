/*
 * Adjusts the inherited look by calling the base class first and then overriding its result.
 */
#include "effects/compressor/view/StyleComboLNF.h"

#include "kit/widgets/Palette.h"

namespace Vantor
{

void StyleComboLNF::setColours()
{
    Dropdownlnf::setColours();
    setColour (juce::ComboBox::textColourId, Palette::text);
}

void StyleComboLNF::positionComboBoxText (juce::ComboBox& box, juce::Label& label)
{
    Dropdownlnf::positionComboBoxText (box, label);
    // Starts at x = 1 and spans the box's full width.
    label.setBounds (1, 0, box.getWidth(), box.getHeight());
}

}
