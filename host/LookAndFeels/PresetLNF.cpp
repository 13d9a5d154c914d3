/*
 * Draws a combo box and its list so that they look like one panel when open. The box then becomes
 * a black panel with round upper corners, and the list continues it with round lower ones where
 * windows can be transparent. A closed box is left to the base class. List items are measured and
 * drawn here with the same font, so their widths match their text.
 */
#include "host/LookAndFeels/PresetLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/MenuDrawing.h"

namespace Vantor::Mirel
{

void PresetLNF::setColours()
{
    setColour (juce::ComboBox::backgroundColourId, HostPalette::outline);
    setColour (juce::ComboBox::outlineColourId, HostPalette::brightOutline);

    // The framework fills a list's window with white when this colour is opaque.
    setColour (juce::PopupMenu::backgroundColourId, juce::Colours::transparentBlack);
}

void PresetLNF::drawComboBox (juce::Graphics& g, int width, int height, bool, int, int, int, int, juce::ComboBox& box)
{
    // Only a CComboBox can tell whether its list is open; any other combo box gets the closed
    // look.
    if (const auto* combo = dynamic_cast<const CComboBox*> (&box); combo != nullptr && combo->isMenuShown())
        MenuDrawing::fillPanel (g, width, height, true);
    else
        Dropdownlnf::drawComboBox (g, width, height, false, 0, 0, 0, 0, box);
}

void PresetLNF::positionComboBoxText (juce::ComboBox& box, juce::Label& label)
{
    // The label takes the whole box and leaves no space aside for an arrow.
    label.setBounds (box.getLocalBounds());
    label.setMinimumHorizontalScale (1.0f); // a long name is cut short, since squeezed text this small is illegible
}

juce::Font PresetLNF::getLabelFont (juce::Label&)
{
    // Both fonts come out 11 px high, so the text keeps its height when the style changes.
    return italicLabel ? getRobotoMediumItalicFont (10) : getRobotoRegularFont (10);
}

//==============================================================================
void PresetLNF::drawPopupMenuBackground (juce::Graphics& g, int width, int height)
{
    MenuDrawing::fillBackground (g, width, height);
    // An alpha of 153 out of 255 is 60 %; the separators' 76 is about 30 %.
    g.setColour (findColour (juce::PopupMenu::textColourId).withAlpha (juce::uint8 { 153 }));
    g.drawRect (0, 0, width, height);
}

void PresetLNF::drawPopupMenuItem (juce::Graphics& g, const juce::Rectangle<int>& area, bool isSeparator, bool isActive,
                                   bool isHighlighted, bool isTicked, bool hasSubMenu, const juce::String& text,
                                   const juce::String&, const juce::Drawable*, const juce::Colour*)
{
    if (isSeparator)
    {
        g.setColour (findColour (juce::PopupMenu::textColourId).withAlpha (juce::uint8 { 76 }));
        // The line is 1 px high, in the middle of the row and 5 px short of either side.
        g.fillRect (area.getX() + 5, area.getY() + (area.getHeight() - 1) / 2, area.getWidth() - 10, 1);
        return;
    }

    // This colour counts only for active items; an inactive one stays grey and gets no highlight
    // bar under the mouse.
    const auto colour = isHighlighted ? findColour (juce::PopupMenu::highlightedTextColourId) : juce::Colours::white;

    MenuDrawing::drawItem (g, area,
                           { .text = text,
                             .font = getRobotoRegularFont (9),
                             .colour = isActive ? colour : HostPalette::brightOutline,
                             .isHighlighted = isActive && isHighlighted,
                             .isTicked = isTicked,
                             .hasSubMenu = hasSubMenu });
}

void PresetLNF::getIdealPopupMenuItemSize (const juce::String& text, bool isSeparator, int standardHeight, int& idealWidth,
                                           int& idealHeight)
{
    constexpr int itemHeight = 16;

    if (isSeparator)
    {
        idealWidth = 50;
        // A standard height of 25 gives 2 px by integer division; zero or less means none was
        // given, and 10 is used.
        idealHeight = standardHeight > 0 ? standardHeight / 10 : 10;
    }
    else
    {
        // The font must be the one in drawPopupMenuItem(). The extra 32 px leave room for the
        // margins and the tick or arrow at the right.
        idealWidth = getRobotoRegularFont (9).getStringWidth (text) + 2 * itemHeight;
        idealHeight = itemHeight;
    }
}

void PresetLNF::preparePopupMenuWindow (juce::Component& window)
{
    MenuDrawing::prepareWindow (window);
}

}
