#pragma once

#include <juce_graphics/juce_graphics.h>

/** The fonts of VantorMirel's window, all of them Roboto. The font's height is 1.1 times its `size`. Message thread. */
namespace Vantor::Mirel
{

/** Returns a font whose height is rounded to a whole number. */
juce::Font getRobotoRegularFont (int size);
juce::Font getRobotoMediumItalicFont (int size);

juce::Font getRobotoBoldFont (float height = 18.0f);
juce::Font getRobotoMediumFont (float height = 10.0f);

}
