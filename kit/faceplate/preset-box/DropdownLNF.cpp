/*
 * Styles a combo box, its label and its popup menu with the vintage palette and 12-point Roboto.
 * The box is drawn either as a scaled image or by the base class, depending on whether the
 * constructor was given a valid image. Label drawing takes its font from getLabelFont, so the
 * italic setting is handled in one place.
 */
#include "kit/faceplate/preset-box/DropdownLNF.h"

#include "kit/faceplate/VintagePalette.h"
#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <utility>

namespace Vantor
{

DropdownLNF::DropdownLNF (juce::Image image)
    : boxImage (std::move (image))
{
}

void DropdownLNF::setColours()
{
    // drawLabel takes boxText straight from the palette, so changing the text colour ID here does
    // not recolour the label.
    setColour (juce::ComboBox::backgroundColourId, VintagePalette::boxBackground);
    setColour (juce::ComboBox::outlineColourId, Palette::outline);
    setColour (juce::ComboBox::textColourId, VintagePalette::boxText);
    setColour (juce::PopupMenu::backgroundColourId, VintagePalette::boxBackground);
    setColour (juce::PopupMenu::highlightedBackgroundColourId, Palette::selection);
    setColour (juce::PopupMenu::highlightedTextColourId, juce::Colour (0xffe9cd92)); // the backgrounds hardly differ
    setColour (juce::PopupMenu::textColourId, VintagePalette::boxText);
    setColour (juce::PopupMenu::headerTextColourId, VintagePalette::boxText);
}

void DropdownLNF::drawComboBox (juce::Graphics& g, int width, int height, bool isButtonDown,
                                int buttonX, int buttonY, int buttonWidth, int buttonHeight, juce::ComboBox& box)
{
    // Fits the whole image into the box and centres it: an image of 200 x 40 in a box of 100 x 30
    // becomes 100 x 20, with 5 px free above and below. The button's area and pressed state have
    // no effect on it.
    const juce::RectanglePlacement centred (juce::RectanglePlacement::centred);

    if (boxImage.isValid())
        scaler.draw (g, boxImage, centred.appliedTo (boxImage.getBounds(), { width, height }));
    else
        Dropdownlnf::drawComboBox (g, width, height, isButtonDown, buttonX, buttonY, buttonWidth, buttonHeight, box);
}

juce::Font DropdownLNF::getComboBoxFont (juce::ComboBox&)
{
    return robotoFont (RobotoFace::regular, 12.0f);
}

juce::Font DropdownLNF::getLabelFont (juce::Label&)
{
    return robotoFont (italicLabel ? RobotoFace::italic : RobotoFace::regular, 12.0f);
}

/** The text keeps its colour while the box is disabled. */
void DropdownLNF::drawLabel (juce::Graphics& g, juce::Label& label)
{
    g.setColour (VintagePalette::boxText);
    g.setFont (getLabelFont (label));
    // The text stays on one line: it is first squeezed down to the label's minimum horizontal
    // scale, then shortened.
    g.drawFittedText (label.getText(), getLabelBorderSize (label).subtractedFrom (label.getLocalBounds()),
                      label.getJustificationType(), 1, label.getMinimumHorizontalScale());
}

}
