#pragma once

#include "tools/plugin-host/Sound.h"

namespace Vantor::Hosting
{

/** Two bars of kick, snare, hi-hat and a bass note, in stereo, with peaks at -6 dBFS. It loops without a
    click, and every call makes the same samples. */
Sound makeTestSound();

}
