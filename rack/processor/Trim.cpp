#include "rack/processor/Trim.h"

#include <cmath>
#include <utility>

namespace Vantor::Rack
{

void Trim::prepare (double sampleRate) noexcept
{
    constexpr auto glideSeconds = 0.1f;

    followParameter();
    gain.reset (sampleRate, glideSeconds);
}

void Trim::apply (juce::AudioBuffer<float>& buffer) noexcept
{
    followParameter();
    gain.applyGain (buffer, buffer.getNumSamples());
}

void Trim::followParameter() noexcept
{
    if (const auto db = parameter.get(); std::exchange (targetDb, db) != db)
        gain.setTargetValue (static_cast<float> (std::pow (10.0, db / 20.0)));
}

}
