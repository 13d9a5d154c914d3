#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

/** The drawing that all open drop-down lists of VantorMirel's window share. */
namespace Vantor::Mirel::MenuDrawing
{

/** Draws a black panel whose corners are round either at the top or at the bottom. */
void fillPanel (juce::Graphics&, int width, int height, bool isRoundAtTop);

/** Draws a list's background: a panel, or a plain rectangle on systems without transparent windows. */
void fillBackground (juce::Graphics&, int width, int height);

/** Makes a list's window transparent around that panel, where the system can do that. */
void prepareWindow (juce::Component&);

struct Item
{
    juce::String text;
    juce::Font font; // made smaller if it doesn't fit the item's height
    juce::Colour colour;
    bool isHighlighted = false, isTicked = false, hasSubMenu = false;
};

void drawItem (juce::Graphics&, juce::Rectangle<int> area, const Item&);

}
