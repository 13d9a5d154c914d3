#pragma once

#include "kit/presets/PresetBox.h"

namespace Vantor
{

/** The grey box of the vintage windows, between arrows that brighten under the mouse. */
PresetBox::Look vintagePresetLook();

/** Returns the bounds for a box at this position, with an arrow on each side. */
PresetBox::Places presetPlacesAround (juce::Rectangle<int> box);

}
