/*
 * Sets up a centred label and renews its text colour with each look-and-feel change, because
 * setColour stores a fixed value, not the scheme's pair.
 */
#include "kit/widgets/Caption.h"

#include "kit/widgets/KitFont.h"

namespace Vantor
{

Caption::Caption (const juce::String& text, float fontHeight, SchemeColour colourToUse)
    : Label ({}, text), colour (colourToUse)
{
    setFont (labelFont (fontHeight));
    setJustificationType (juce::Justification::centred);
    setInterceptsMouseClicks (false, false);
    lookAndFeelChanged();
}

void Caption::lookAndFeelChanged()
{
    setColour (textColourId, colour);
}

}
