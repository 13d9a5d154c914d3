/*
 * Draws a combo box and its menu in the scheme's colours. Dropdown owns its look: setItalic
 * changes a flag there and sends a look-and-feel change, which leads to lookAndFeelChanged, where
 * the colours are taken anew.
 */
#include "kit/widgets/Dropdown.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

namespace Vantor
{

// setColour stores plain colours, so this must run again after the scheme changes.
void Dropdownlnf::setColours()
{
    setColour (juce::ComboBox::backgroundColourId, Palette::boxBackground);
    setColour (juce::ComboBox::outlineColourId, Palette::outline);
    setColour (juce::ComboBox::textColourId, Palette::boxText);
    setColour (juce::ComboBox::buttonColourId, schemeColour (Palette::boxBackground.dark, Palette::recess.light));
    setColour (juce::PopupMenu::backgroundColourId, Palette::boxBackground);
    setColour (juce::PopupMenu::highlightedBackgroundColourId, Palette::selection);
    setColour (juce::PopupMenu::highlightedTextColourId, Palette::highlightedText);
    setColour (juce::PopupMenu::textColourId, Palette::boxText);
    setColour (juce::PopupMenu::headerTextColourId, Palette::boxText);
}

void Dropdownlnf::drawComboBox (juce::Graphics& g, int width, int height, bool, int, int, int, int, juce::ComboBox& box)
{
    // Boxes in a property panel get square corners.
    const auto corner = box.findParentComponentOfClass<juce::ChoicePropertyComponent>() != nullptr ? 0.0f : 3.0f;
    const auto area = juce::Rectangle<int> (width, height).toFloat();

    g.setColour (box.findColour (juce::ComboBox::backgroundColourId));
    g.fillRoundedRectangle (area, corner);

    // Only a CComboBox tracks the mouse, so other combo boxes are drawn without the highlight.
    if (const auto* combo = dynamic_cast<const CComboBox*> (&box); combo != nullptr && combo->hover.isOver() && box.isEnabled())
    {
        g.setColour (Palette::hover);
        g.fillRoundedRectangle (area, corner);
    }

    g.setColour (box.findColour (juce::ComboBox::outlineColourId));
    // The line is centred on its path, so half a pixel inwards keeps its full width within the
    // box.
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
    // In a box 100 wide the label spans 1 to 101, and the borders of 5 and 7 leave 6 to 94 for
    // text, centred on 50.
    label.setBorderSize ({ 1, 5, 1, 7 }); // so that text stands in the middle of the box
    label.setFont (getComboBoxFont (box));
}

juce::Font Dropdownlnf::getLabelFont (juce::Label&)
{
    // The italic flag takes effect here; getComboBoxFont stays upright.
    return labelFont (12.0f, italicLabel);
}

Dropdown::Dropdown (std::unique_ptr<Dropdownlnf> look)
    : lnf (*this, std::move (look))
{
    setSize (40, 400);
    setJustificationType (juce::Justification::centred);
}

void Dropdown::setItalic (bool shouldBeItalic)
{
    lnf->italicLabel = shouldBeItalic;
    sendLookAndFeelChange();
}

void Dropdown::lookAndFeelChanged()
{
    // Renew the colours first, because the base class takes them from the look when it rebuilds
    // its label.
    lnf->setColours();
    CComboBox::lookAndFeelChanged();
}

}
