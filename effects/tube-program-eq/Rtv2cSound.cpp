/*
 * Builds the sound as a TubeEqSound that takes over a new Rtv2cEqChannel and receives the
 * processor's parameter state and control table.
 */
#include "effects/tube-program-eq/Rtv2cSound.h"

#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "kit/effect/tube-eq/TubeEqSound.h"
#include "kit/tube/Rtv2cEqChannel.h"

namespace Vantor
{

std::unique_ptr<EffectSound> makeSound (Rtv2cAudioProcessor& processor)
{
    return std::make_unique<TubeEqSound> (std::make_unique<Rtv2cEqChannel>(), processor.parameterState,
                                          Rtv2cParameters::getControls());
}

}
