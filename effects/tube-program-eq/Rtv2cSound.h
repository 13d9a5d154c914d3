/*
 * Declares the sound factory, needing only the processor's name.
 */
#pragma once

#include "kit/effect/EffectSound.h"

namespace Vantor
{

class Rtv2cAudioProcessor;

std::unique_ptr<EffectSound> makeSound (Rtv2cAudioProcessor&);

}
