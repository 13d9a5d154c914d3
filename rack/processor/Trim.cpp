#include "rack/processor/Trim.h"

#include <cmath>
#include <utility>

namespace Vantor::Rack
{

void Trim::prepare (double sampleRate) noexcept
{
    constexpr auto glideSeconds = 0.1f;

    gain.reset (sampleRate, glideSeconds);
    reset();
}

void Trim::follow() noexcept
{
    if (const auto db = parameter.get(); std::exchange (targetDb, db) != db)
        gain.setTargetValue (static_cast<float> (std::pow (10.0, db / 20.0)));
}

void Trim::apply (juce::AudioBuffer<float>& buffer) noexcept
{
    if (std::exchange (isNew, false))
        gain.setCurrentAndTargetValue (gain.getTargetValue());

    gain.applyGain (buffer, buffer.getNumSamples());
}

}
