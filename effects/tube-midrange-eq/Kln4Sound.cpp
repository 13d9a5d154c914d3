/*
 * Builds the sound as a TubeEqSound that takes over a new Kln4EqChannel and receives the
 * processor's parameter state and control table.
 */
#include "effects/tube-midrange-eq/Kln4Sound.h"

#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "kit/effect/tube-eq/TubeEqSound.h"
#include "kit/tube/Kln4EqChannel.h"

namespace Vantor
{

std::unique_ptr<EffectSound> makeSound (Kln4AudioProcessor& processor)
{
    return std::make_unique<TubeEqSound> (std::make_unique<Kln4EqChannel>(), processor.parameterState,
                                          Kln4Parameters::getControls());
}

}
