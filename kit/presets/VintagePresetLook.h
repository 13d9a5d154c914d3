#pragma once

#include "kit/presets/PresetBox.h"

namespace Vantor
{

/** The grey box of the vintage windows, between arrows that brighten under the mouse. */
PresetBox::Look vintagePresetLook();

/** The box at this place, and an arrow on each side of it. */
PresetBox::Places presetPlacesAround (juce::Rectangle<int> box);

}
