/*
 * Gives a selector whole steps and uses its value directly as the frame's index.
 */
#include "kit/faceplate/controls/MultiStateSlider.h"

#include <algorithm>
#include <utility>

namespace Vantor
{

MultiStateSlider::MultiStateSlider (FrameStrip strip)
    : FilmstripSlider (std::move (strip))
{
    // Five frames give 0 to 4. The end is at least 1, so the range is never empty.
    setRange (0.0, std::max (1, getNumFrames() - 1), 1.0);
}

int MultiStateSlider::chooseFrame (float) const
{
    return static_cast<int> (getValue());
}

}
