#include "kit/widgets/Dropdown.h"

#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

void Dropdownlnf::setColours()
{
    setColour (juce::ComboBox::backgroundColourId, schemeColour (0xff333338, 0xffc2c7c9));
    setColour (juce::ComboBox::outlineColourId, schemeColour (0xff555558, 0xffa6adb1));
    setColour (juce::ComboBox::textColourId, schemeColour (0xff9595a3, 0xff51555a));
    setColour (juce::ComboBox::buttonColourId, schemeColour (0xff333338, 0xffe6e9ea));
    setColour (juce::PopupMenu::backgroundColourId, schemeColour (0xff333338, 0xffc2c7c9));
    setColour (juce::PopupMenu::highlightedBackgroundColourId, schemeColour (0xff555558, 0xffa6adb1));
    setColour (juce::PopupMenu::highlightedTextColourId, schemeColour (0xffe6e6ee, 0xff000000));
    setColour (juce::PopupMenu::textColourId, schemeColour (0xff9595a3, 0xff51555a));
    setColour (juce::PopupMenu::headerTextColourId, schemeColour (0xff9595a3, 0xff51555a));
}

void Dropdownlnf::drawComboBox (juce::Graphics& g, int width, int height, bool, int, int, int, int, juce::ComboBox& box)
{
    const auto corner = box.findParentComponentOfClass<juce::ChoicePropertyComponent>() != nullptr ? 0.0f : 3.0f;
    const auto area = juce::Rectangle<int> (width, height).toFloat();

    g.setColour (box.findColour (juce::ComboBox::backgroundColourId));
    g.fillRoundedRectangle (area, corner);

    if (const auto* combo = dynamic_cast<const CComboBox*> (&box); combo != nullptr && combo->hover.isOver() && box.isEnabled())
    {
        g.setColour (juce::Colours::white.withAlpha (colourScheme == 1 ? 0.35f : 0.09f));
        g.fillRoundedRectangle (area, corner);
    }

    g.setColour (box.findColour (juce::ComboBox::outlineColourId));
    g.drawRoundedRectangle (area.reduced (0.5f), corner, 1.0f);
}

void Dropdownlnf::drawComboBoxTextWhenNothingSelected (juce::Graphics& g, juce::ComboBox& box, juce::Label& label)
{
    g.setColour (box.findColour (juce::ComboBox::textColourId));
    g.setFont (getLabelFont (label));
    g.drawText (box.getTextWhenNothingSelected(), getLabelBorderSize (label).subtractedFrom (label.getBounds()), label.getJustificationType());
}

juce::Font Dropdownlnf::getComboBoxFont (juce::ComboBox&)
{
    return labelFont (12.0f);
}

void Dropdownlnf::positionComboBoxText (juce::ComboBox& box, juce::Label& label)
{
    label.setBounds (1, 1, box.getWidth(), box.getHeight() - 2);
    label.setBorderSize ({ 1, 5, 1, 7 }); // so that text stands in the middle of the box
    label.setFont (getComboBoxFont (box));
}

juce::Font Dropdownlnf::getLabelFont (juce::Label&)
{
    return labelFont (12.0f, italicLabel);
}

Dropdown::Dropdown()
{
    lnf.setColours();
    setSize (40, 400);
    setJustificationType (juce::Justification::centred);
    setLookAndFeel (&lnf);
}

Dropdown::~Dropdown()
{
    setLookAndFeel (nullptr);
}

void Dropdown::lookAndFeelChanged()
{
    lnf.setColours();
    CComboBox::lookAndFeelChanged();
}

}
