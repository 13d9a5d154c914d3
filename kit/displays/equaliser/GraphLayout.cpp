#include "kit/displays/equaliser/GraphLayout.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

float GraphLayout::xOf (float frequency) const noexcept
{
    return width * std::log10 (frequency / minFrequency) / std::log10 (maxFrequency / minFrequency);
}

float GraphLayout::yOf (float decibels) const noexcept
{
    return height - height * (decibels + range) / (2.0f * range);
}

float GraphLayout::frequencyAt (float x) const noexcept
{
    return std::clamp (minFrequency * std::pow (maxFrequency / minFrequency, x / width), minFrequency, maxFrequency);
}

float GraphLayout::decibelsAt (float y) const noexcept
{
    return std::clamp ((height / 2.0f - y) * range / (height / 2.0f), -range, range);
}

std::vector<float> makeLogFrequencies (const GraphLayout& layout, int numSteps)
{
    const auto ratio = std::pow (layout.maxFrequency / layout.minFrequency, 1.0f / static_cast<float> (numSteps));
    std::vector<float> frequencies (static_cast<std::size_t> (numSteps) + 1, layout.minFrequency);

    for (std::size_t i = 1; i < frequencies.size(); ++i)
        frequencies[i] = frequencies[i - 1] * ratio;

    return frequencies;
}

}
