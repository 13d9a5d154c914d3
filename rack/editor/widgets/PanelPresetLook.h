#pragma once

#include "kit/presets/PresetBox.h"

namespace Vantor::Rack
{

enum class BoxColours
{
    ofTheScheme,
    alwaysDark // with white text
};

/** The preset box on a vintage panel: the plate shows behind its arrows. */
PresetBox::Look panelPresetLook (BoxColours);

}
