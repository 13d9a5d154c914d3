#include "host/LookAndFeels/RoutingPopupLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"

#include <algorithm>

namespace Vantor::Mirel
{

namespace
{

constexpr int narrowestList = 96;

void fillBlackPanel (juce::Graphics& g, int width, int height, bool isRoundAtTop)
{
    juce::Path panel;
    panel.addRoundedRectangle (0.0f, 0.0f, static_cast<float> (width), static_cast<float> (height), 4.0f, 4.0f,
                               isRoundAtTop, isRoundAtTop, ! isRoundAtTop, ! isRoundAtTop);
    g.setColour (juce::Colours::black);
    g.fillPath (panel);
}

}

RoutingPopupLNF::RoutingPopupLNF (juce::ComboBox& box, bool shouldRoundTop) : owner (box), roundTopWhenOpen (shouldRoundTop)
{
    // The framework fills a list's window with white when this colour is opaque.
    setColour (juce::PopupMenu::backgroundColourId, juce::Colours::transparentBlack);
}

juce::Font RoutingPopupLNF::getFontFor (const juce::String& text, float size) const
{
    return emphasisedItems.contains (text) ? getRobotoMediumItalicFont (static_cast<int> (size))
                                           : getRobotoRegularFont (static_cast<int> (size));
}

//==============================================================================
void RoutingPopupLNF::drawPopupMenuBackground (juce::Graphics& g, int width, int height)
{
    if (juce::Desktop::canUseSemiTransparentWindows())
        fillBlackPanel (g, width, height, false);
    else
        g.fillAll (juce::Colours::black);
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

    const auto inside = area.reduced (1);
    const auto entry = enabledItems.find (text);
    const auto isEnabled = entry != enabledItems.end() ? entry->second : isActive;

    if (isEnabled && isHighlighted)
    {
        g.setColour (HostPalette::menuHighlight);
        g.fillRect (inside);
    }

    const auto font = getFontFor (text, fontSize);
    g.setFont (font.withHeight (std::min (font.getHeight(), static_cast<float> (inside.getHeight()) / 1.3f)));
    g.setColour (isEnabled ? juce::Colours::white : juce::Colour (0xffa0a0a0));
    g.drawFittedText (text, inside.reduced (std::min (5, area.getWidth() / 20), 0).withTrimmedRight (3),
                      juce::Justification::centred, 1);

    const auto sign = juce::Rectangle<int> (area.getRight() - 9, area.getY() + 4, 6, hasSubMenu ? 8 : 6).toFloat();
    g.setColour (juce::Colours::white);

    if (hasSubMenu || isTicked)
        drawIcon (g, hasSubMenu ? Icon::rightTriangle : Icon::tick, sign);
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
    window.setOpaque (! juce::Desktop::canUseSemiTransparentWindows());
}

//==============================================================================
void RoutingPopupLNF::drawComboBox (juce::Graphics& g, int width, int height, bool, int, int, int, int, juce::ComboBox& box)
{
    const auto area = box.getLocalBounds().toFloat();

    if (box.isPopupActive())
    {
        fillBlackPanel (g, width, height, roundTopWhenOpen);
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
        drawKey (g, area, HostPalette::key);
    }

    const auto colour = flatStyle || box.isPopupActive() ? HostPalette::boxText : juce::Colours::black;
    g.setColour (colour.withMultipliedAlpha (box.isEnabled() ? 1.0f : 0.45f));
    g.setFont (italicBoxText ? getRobotoMediumItalicFont (static_cast<int> (fontSize)) : getComboBoxFont (box));
    g.drawText (box.getText(), area, juce::Justification::centred, true);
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
