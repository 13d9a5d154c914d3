#pragma once

#include "kit/widgets/Dropdown.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

/** Draws the box of the styles: like the other boxes, but in the plug-ins' own typeface. */
class StyleComboLNF final : public Dropdownlnf
{
public:
    void setColours() override;

    juce::Font getComboBoxFont (juce::ComboBox&) override { return font; }
    juce::Font getLabelFont (juce::Label&) override { return font; }
    juce::Font getPopupMenuFont() override { return font; }
    void positionComboBoxText (juce::ComboBox&, juce::Label&) override;

private:
    const juce::Font font = KitFont().font.withHeight (13.0f);
};

}
