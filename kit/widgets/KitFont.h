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

/** Each typeface is made once, when it is first asked for. Message thread. */
juce::Font robotoFont (RobotoFace, float height);

/** The typeface that comes with the plug-ins, Roboto. Its owner sets what it wants, then loads. */
struct KitFont
{
    KitFont();

    void loadRegular();
    void loadItalic();

    juce::Font font;
    bool italic = false;
    float height = 18.0f;
};

/** The face of captions and values: Arial, or where it is missing one with the same widths. */
juce::Font labelFont (float height, bool isItalic = false);

}
