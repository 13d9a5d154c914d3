#pragma once

#include "kit/faceplate/controls/FilmstripSlider.h"

namespace Vantor
{

/** A selector with one position for each frame of its strip. Its value is the position, counted from 0. */
class MultiStateSlider : public FilmstripSlider
{
public:
    explicit MultiStateSlider (FrameStrip);

private:
    int chooseFrame (float position) const override;
};

}
