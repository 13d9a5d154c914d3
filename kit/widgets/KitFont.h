#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

enum class RobotoFace
{
    regular,
    italic,
    medium,
    mediumItalic,
    bold
};

/** Returns an embedded Roboto font. Each typeface is loaded on first use. Message thread. */
juce::Font robotoFont (RobotoFace, float height);

/** The embedded typeface, Roboto. Set the fields first, then call one of the load functions. */
struct KitFont
{
    KitFont();

    void loadRegular();
    void loadItalic();

    juce::Font font;
    bool italic = false;
    float height = 18.0f;
};

/** Returns the font of captions and values: Arial, or a font with the same metrics where Arial is missing. */
juce::Font labelFont (float height, bool isItalic = false);

}
