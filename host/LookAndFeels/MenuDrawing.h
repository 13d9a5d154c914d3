#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

/** What the open drop-down lists of the window have in common. */
namespace Vantor::Mirel::MenuDrawing
{

/** Black, with round corners either at the top or at the bottom. */
void fillPanel (juce::Graphics&, int width, int height, bool isRoundAtTop);

/** A list's window is such a panel, where windows can be transparent. */
void fillBackground (juce::Graphics&, int width, int height);
void prepareWindow (juce::Component&);

struct Item
{
    juce::String text;
    juce::Font font; // made smaller where the item is too low for it
    juce::Colour colour;
    bool isHighlighted = false, isTicked = false, hasSubMenu = false;
};

void drawItem (juce::Graphics&, juce::Rectangle<int> area, const Item&);

}
