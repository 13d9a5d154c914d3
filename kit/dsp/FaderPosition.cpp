/*
 * Maps a fader position to decibels along straight segments that meet at -10, -40 and -60 dB and
 * get steeper towards the bottom.
 */
#include "kit/dsp/FaderPosition.h"

namespace Vantor
{

float faderPositionToDecibels (float position) noexcept
{
    const auto down = 100.0f - position;

    if (down <= 0.0f)
        return 10.0f;
    // Position 76 gives down = 24 and so 0 dB.
    if (down < 48.0f)
        return 10.0f - down * (10.0f / 24.0f);
    if (down < 84.0f)
        return -10.0f - (down - 48.0f) * (30.0f / 36.0f);
    if (down < 96.0f)
        return -40.0f - (down - 84.0f) * (20.0f / 12.0f);
    if (down < 100.0f)
        return -60.0f - (down - 96.0f) * 35.0f;

    return -200.0f;
}

}
