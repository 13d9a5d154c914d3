#include "host/processor/BlockGain.h"

#include <cmath>

namespace Vantor::Mirel
{

void BlockGain::prepare (double sampleRate)
{
    gain.reset (static_cast<int> (std::floor (sampleRate * 0.0001)));
    gain.setCurrentAndTargetValue (target);
}

void BlockGain::apply (juce::AudioBuffer<float>& buffer) noexcept
{
    gain.setTargetValue (target);
    buffer.applyGain (gain.getNextValue());
}

}
