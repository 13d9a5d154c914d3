#pragma once

#include "kit/faceplate/ImageScaler.h"
#include "kit/widgets/Dropdown.h"

namespace Vantor
{

/** The preset box of the vintage windows: grey, with light text in Roboto. */
class DropdownLNF final : public Dropdownlnf
{
public:
    /** If an image is given, it is drawn in place of the plain box and keeps its aspect ratio. */
    explicit DropdownLNF (juce::Image boxImage = {});

    void setColours() override;

    void drawComboBox (juce::Graphics&, int width, int height, bool isButtonDown,
                       int buttonX, int buttonY, int buttonWidth, int buttonHeight, juce::ComboBox&) override;
    juce::Font getComboBoxFont (juce::ComboBox&) override;
    juce::Font getLabelFont (juce::Label&) override;
    void drawLabel (juce::Graphics&, juce::Label&) override;

private:
    const juce::Image boxImage;
    ImageScaler scaler;
};

}
