#include "host/LookAndFeels/RoutingPopupLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"
#include "host/LookAndFeels/MenuDrawing.h"

namespace Vantor::Mirel
{

namespace
{

constexpr int narrowestList = 96;

}

RoutingPopupLNF::RoutingPopupLNF (juce::ComboBox& box, bool shouldRoundTop) : owner (box), roundTopWhenOpen (shouldRoundTop)
{
    // The framework fills a list's window with white when this colour is opaque.
    setColour (juce::PopupMenu::backgroundColourId, juce::Colours::transparentBlack);
}

juce::Font RoutingPopupLNF::getFontFor (const juce::String& text, float size) const
{
    const auto isEmphasised = text.isNotEmpty() && (text == emphasisedText || emphasisedItems.contains (text));
    return isEmphasised ? getRobotoMediumItalicFont (static_cast<int> (size)) : getRobotoRegularFont (static_cast<int> (size));
}

//==============================================================================
void RoutingPopupLNF::drawPopupMenuBackground (juce::Graphics& g, int width, int height)
{
    MenuDrawing::fillBackground (g, width, height);
}

void RoutingPopupLNF::drawPopupMenuItem (juce::Graphics& g, const juce::Rectangle<int>& area, bool isSeparator, bool isActive,
                                         bool isHighlighted, bool isTicked, bool hasSubMenu, const juce::String& text,
                                         const juce::String&, const juce::Drawable*, const juce::Colour*)
{
    if (isSeparator)
    {
        g.setColour (juce::Colour (0xff2f283d));
        g.fillRect (area.getX() + 4, area.getY() + (area.getHeight() - 1) / 2, area.getWidth() - 8, 1);
        return;
    }

    const auto entry = enabledItems.find (text);
    const auto isEnabled = entry != enabledItems.end() ? entry->second : isActive;

    MenuDrawing::drawItem (g, area,
                           { .text = text,
                             .font = getFontFor (text, fontSize),
                             .colour = isEnabled ? juce::Colours::white : juce::Colour (0xffa0a0a0),
                             .isHighlighted = isEnabled && isHighlighted,
                             .isTicked = isTicked,
                             .hasSubMenu = hasSubMenu });
}

void RoutingPopupLNF::drawPopupMenuSectionHeaderWithOptions (juce::Graphics& g, const juce::Rectangle<int>& area,
                                                             const juce::String& name, const juce::PopupMenu::Options&)
{
    g.setColour (juce::Colour (0xffafa8ad));
    g.setFont (getRobotoRegularFont (static_cast<int> (fontSize - 1.0f)));
    g.drawFittedText (name, area.withLeft (static_cast<int> (fontSize - 2.0f)), juce::Justification::centredLeft, 1);
}

void RoutingPopupLNF::getIdealPopupMenuItemSizeWithOptions (const juce::String&, bool isSeparator, int standardHeight,
                                                            int& idealWidth, int& idealHeight, const juce::PopupMenu::Options&)
{
    if (isSeparator)
    {
        idealWidth = 50;
        idealHeight = 2;
    }
    else
    {
        idealHeight = standardHeight < 0 ? 12 : 16;
    }

    if (owner.getWidth() < narrowestList)
        idealWidth = narrowestList;
}

void RoutingPopupLNF::preparePopupMenuWindow (juce::Component& window)
{
    MenuDrawing::prepareWindow (window);
}

//==============================================================================
void RoutingPopupLNF::drawComboBox (juce::Graphics& g, int width, int height, bool, int, int, int, int, juce::ComboBox& box)
{
    const auto area = box.getLocalBounds().toFloat();

    if (box.isPopupActive())
    {
        MenuDrawing::fillPanel (g, width, height, roundTopWhenOpen);
    }
    else if (flatStyle)
    {
        g.setColour (juce::Colour (0xff313135));
        g.fillRoundedRectangle (area, 2.0f);
        g.setColour (HostPalette::outline);
        g.drawRoundedRectangle (area.reduced (0.5f), 2.0f, 1.0f);
    }
    else
    {
        drawKey (g, area, useSecondFace ? HostPalette::keyHover : HostPalette::key);
    }

    const auto colour = flatStyle || box.isPopupActive() ? HostPalette::boxText : juce::Colours::black;
    g.setColour (colour.withMultipliedAlpha (box.isEnabled() ? 1.0f : 0.45f));
    g.setFont (italicBoxText ? getRobotoMediumItalicFont (static_cast<int> (fontSize)) : getComboBoxFont (box));
    g.drawText (getBoxText (box), area, juce::Justification::centred, true);
}

juce::String RoutingPopupLNF::getBoxText (const juce::ComboBox& box) const
{
    if (prefixes != nullptr)
        if (const auto prefix = prefixes->find (box.getSelectedId()); prefix != prefixes->end())
            return prefix->second + " " + box.getText();

    return box.getText();
}

juce::Font RoutingPopupLNF::getComboBoxFont (juce::ComboBox& box)
{
    return getFontFor (box.getText(), flatStyle ? fontSize : fontSize - 1.0f);
}

void RoutingPopupLNF::drawComboBoxTextWhenNothingSelected (juce::Graphics& g, juce::ComboBox& box, juce::Label&)
{
    g.setColour (HostPalette::boxText);
    g.setFont (getComboBoxFont (box));
    g.drawText (box.getTextWhenNothingSelected(), box.getLocalBounds(), juce::Justification::centred, true);
}

}
