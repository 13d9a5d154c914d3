#pragma once

#include "kit/widgets/CComboBox.h"
#include "kit/widgets/OwnedLookAndFeel.h"

namespace Vantor
{

/** Draws a flat box without an arrow. Its text can be italic, which is how the preset box marks a modified preset. */
class Dropdownlnf : public juce::LookAndFeel_V4
{
public:
    bool italicLabel = false;

    /** Takes the colours of the present scheme. */
    virtual void setColours();

    void drawComboBox (juce::Graphics&, int width, int height, bool isButtonDown,
                       int buttonX, int buttonY, int buttonWidth, int buttonHeight, juce::ComboBox&) override;
    void drawComboBoxTextWhenNothingSelected (juce::Graphics&, juce::ComboBox&, juce::Label&) override;
    juce::Font getComboBoxFont (juce::ComboBox&) override;
    void positionComboBoxText (juce::ComboBox&, juce::Label&) override;
    juce::Font getLabelFont (juce::Label&) override;
};

/** A combo box in the colours of the scheme. */
class Dropdown : public CComboBox
{
public:
    explicit Dropdown (std::unique_ptr<Dropdownlnf> = std::make_unique<Dropdownlnf>());

    void setItalic (bool shouldBeItalic);
    bool isItalic() const noexcept { return lnf->italicLabel; }

    void lookAndFeelChanged() override;

private:
    OwnedLookAndFeel<Dropdownlnf> lnf;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Dropdown)
};

}
