/*
 * Draws the background and the items of drop-down lists. fillBackground() and prepareWindow()
 * depend on the same desktop capability and must agree, because an opaque window has to be painted
 * right into its corners.
 */
#include "host/LookAndFeels/MenuDrawing.h"

#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"

#include <algorithm>

namespace Vantor::Mirel::MenuDrawing
{

void fillPanel (juce::Graphics& g, int width, int height, bool isRoundAtTop)
{
    juce::Path panel;
    panel.addRoundedRectangle (0.0f, 0.0f, static_cast<float> (width), static_cast<float> (height), 4.0f, 4.0f,
                               isRoundAtTop, isRoundAtTop, ! isRoundAtTop, ! isRoundAtTop);
    g.setColour (juce::Colours::black);
    g.fillPath (panel);
}

void fillBackground (juce::Graphics& g, int width, int height)
{
    if (juce::Desktop::canUseSemiTransparentWindows())
        fillPanel (g, width, height, false);
    else
        g.fillAll (juce::Colours::black);
}

void prepareWindow (juce::Component& window)
{
    window.setOpaque (! juce::Desktop::canUseSemiTransparentWindows());
}

void drawItem (juce::Graphics& g, juce::Rectangle<int> area, const Item& item)
{
    const auto inside = area.reduced (1);

    if (item.isHighlighted)
    {
        g.setColour (HostPalette::menuHighlight);
        g.fillRect (inside);
    }

    // An item 16 px high has 14 px inside, which allows a font height of about 10.7.
    g.setFont (item.font.withHeight (std::min (item.font.getHeight(), static_cast<float> (inside.getHeight()) / 1.3f)));
    g.setColour (item.colour);
    // The side margin is a twentieth of the width, at most 5 px: 3 px at a width of 60.
    g.drawFittedText (item.text, inside.reduced (std::min (5, area.getWidth() / 20), 0).withTrimmedRight (3),
                      juce::Justification::centred, 1);

    // The arrow's 6 × 8 px keep the icon's 9 × 12 proportions. An item with a submenu shows the
    // arrow even if it is ticked.
    const auto sign = juce::Rectangle<int> (area.getRight() - 9, area.getY() + 4, 6, item.hasSubMenu ? 8 : 6).toFloat();
    g.setColour (juce::Colours::white);

    if (item.hasSubMenu || item.isTicked)
        drawIcon (g, item.hasSubMenu ? Icon::rightTriangle : Icon::tick, sign);
}

}
