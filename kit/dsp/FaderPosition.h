#pragma once

namespace Vantor
{

/** The gain of a mixing desk's fader at a position from 0 (-200 dB) to 100 (+10 dB). */
float faderPositionToDecibels (float position) noexcept;

}
