/*
 * Translates a click on the printed scale into a knob position by its distance and angle from the
 * centre.
 */
#include "kit/faceplate/controls/RingClick.h"

#include <cmath>

namespace Vantor
{

namespace
{

float wholeDistance (juce::Point<int> fromCentre) noexcept
{
    // Fractions are dropped before comparing, so with an inner radius of 20 a distance of 20.9 is
    // still outside the ring and 21 is in it.
    return std::floor (fromCentre.toFloat().getDistanceFromOrigin());
}

}

std::optional<double> RingClick::getPosition (juce::Point<int> fromCentre) const noexcept
{
    constexpr auto endWidth = 0.025; // the share of the scale that the figure at its end covers

    if (wholeDistance (fromCentre) <= innerRadius || ! encloses (fromCentre))
        return {};

    // Swapping the axes and negating y measures clockwise from the top, from -180 to 180. The next
    // line turns that into 0 to 360 from the bottom.
    const auto fromTop = juce::radiansToDegrees (std::atan2 (fromCentre.x, -fromCentre.y));
    const auto fromBottom = std::fmod (fromTop + 180.0, 360.0);
    // With gaps of 30 degrees, a click straight to the left lies at 90 and gives (90 - 30) / 300 =
    // 0.2.
    const auto position = (fromBottom - startGap) / (360.0 - endGap - startGap);

    // Clicks in the gap before the scale are negative and also land on 0. Those past its end land
    // on 1.
    if (position <= endWidth)
        return 0.0;

    return position < 1.0 - endWidth ? position : 1.0;
}

bool RingClick::encloses (juce::Point<int> fromCentre) const noexcept
{
    return wholeDistance (fromCentre) < outerRadius;
}

}
