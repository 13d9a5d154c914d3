#include "kit/faceplate/controls/RingClick.h"

#include <cmath>

namespace Vantor
{

namespace
{

float wholeDistance (juce::Point<int> fromCentre) noexcept
{
    return std::floor (fromCentre.toFloat().getDistanceFromOrigin());
}

}

std::optional<double> RingClick::getPosition (juce::Point<int> fromCentre) const noexcept
{
    constexpr auto deadBand = 0.02; // tolerance beyond each end of the scale

    if (wholeDistance (fromCentre) <= innerRadius || ! encloses (fromCentre))
        return {};

    const auto fromTop = juce::radiansToDegrees (std::atan2 (fromCentre.x, -fromCentre.y));
    const auto fromBottom = std::fmod (fromTop + 180.0, 360.0);
    const auto position = (fromBottom - startGap) / (360.0 - endGap - startGap);
    const auto onScale = juce::jlimit (0.0, 1.0, position);

    if (position != onScale && std::abs (position - onScale) <= deadBand)
        return {};

    return onScale;
}

bool RingClick::encloses (juce::Point<int> fromCentre) const noexcept
{
    return wholeDistance (fromCentre) < outerRadius;
}

}
