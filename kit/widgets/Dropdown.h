#pragma once

#include "kit/widgets/CComboBox.h"

namespace Vantor
{

/** Draws a flat box without an arrow. Its text can be slanted, as the preset box shows a changed preset. */
class Dropdownlnf : public juce::LookAndFeel_V4
{
public:
    bool italicLabel = false; // tell the box afterwards that its look-and-feel changed

    /** Takes the colours of the present scheme. */
    void setColours();

    void drawComboBox (juce::Graphics&, int width, int height, bool isButtonDown, int buttonX, int buttonY, int buttonWidth, int buttonHeight, juce::ComboBox&) override;
    void drawComboBoxTextWhenNothingSelected (juce::Graphics&, juce::ComboBox&, juce::Label&) override;
    juce::Font getComboBoxFont (juce::ComboBox&) override;
    void positionComboBoxText (juce::ComboBox&, juce::Label&) override;
    juce::Font getLabelFont (juce::Label&) override;
};

/** A combo box in the colours of the scheme. */
class Dropdown : public CComboBox
{
public:
    Dropdown();
    ~Dropdown() override;

    Dropdownlnf lnf;

    void lookAndFeelChanged() override;

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Dropdown)
};

}
