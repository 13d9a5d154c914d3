#pragma once

#include "kit/presets/PresetBox.h"

namespace Vantor::Rack
{

/** The colours of a preset box on a faceplate. */
enum class BoxColours
{
    ofTheScheme,
    alwaysDark // with white text
};

/** Returns the look of a preset box on a faceplate: the faceplate's image is visible behind the arrows. */
PresetBox::Look panelPresetLook (BoxColours);

}
