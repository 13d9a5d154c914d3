#pragma once

#include "kit/widgets/buttons/CustomDrawableButton.h"

namespace Vantor
{

/** The background colour of the vintage windows' small buttons. It is transparent, so that only their images show. */
juce::Colour schemeAccentColour();

/** One of the two arrows beside a vintage window's preset box. */
CustomDrawableButton::Design vintageArrowDesign (bool pointsRight);

}
