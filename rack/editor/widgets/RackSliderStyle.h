#pragma once

#include "kit/widgets/sliders/ModernSlider.h"

namespace Vantor::Rack
{

/** The style of modern sliders in the rack. FXEditor gives it to all modern sliders of an effect's editor. */
inline constexpr ModernSliderLnf::HouseStyle rackSliderStyle { .ringRadius = 36.0f, .compactValueDrags = true };

}
