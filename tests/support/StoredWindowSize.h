#pragma once

#include "kit/effect/EffectProcessor.h"

namespace Vantor::Test
{

/** Puts a window size into the effect's state, as a saved project can hold it. No other thread may be using the effect. */
inline void storeWindowSize (EffectProcessor& effect, juce::Point<int> size)
{
    effect.parameterState.state.getChildWithName ("uiSize").setProperty ("width", size.x, nullptr).setProperty ("height", size.y, nullptr);
}

}
