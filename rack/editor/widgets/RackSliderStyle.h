#pragma once

#include "kit/widgets/sliders/ModernSlider.h"

namespace Vantor::Rack
{

/** How the rack's modern sliders differ from those of the plug-ins. FXEditor gives it to all in an effect's editor. */
inline constexpr ModernSliderLnf::HouseStyle rackSliderStyle { .ringRadius = 36.0f, .compactValueDrags = true };

}
