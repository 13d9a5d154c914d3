/*
 * Declares the sound factory, needing only the processor's name.
 */
#pragma once

#include "kit/effect/EffectSound.h"

namespace Vantor
{

class Kln4AudioProcessor;

std::unique_ptr<EffectSound> makeSound (Kln4AudioProcessor&);

}
