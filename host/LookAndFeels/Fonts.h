#pragma once

#include <juce_graphics/juce_graphics.h>

/** All texts of the window are set in Roboto. A size is a tenth less than the font's height. Message thread. */
namespace Vantor::Mirel
{

/** Its height is a whole number. */
juce::Font getRobotoRegularFont (int size);
juce::Font getRobotoMediumItalicFont (int size);

juce::Font getRobotoBoldFont (float height = 18.0f);
juce::Font getRobotoMediumFont (float height = 10.0f);

}
