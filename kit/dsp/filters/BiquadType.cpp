/*
 * Translates a filter type into the shape and numbers that the designer takes. The gain is passed
 * on even where it has served as a slope.
 */
#include "kit/dsp/filters/BiquadType.h"

namespace Vantor
{

FilterSettings filterSettingsFor (BiquadType type, double sampleRate, float frequency, float gain, float q) noexcept
{
    // The comparison is exact: 6 selects the first order, while 6.01 or 12 doesn't. A peak at 6 dB
    // is unaffected, because only the two pass types read this flag.
    const auto isFirstOrder = gain == 6.0f;
    const auto with = [&] (FilterShape shape) { return FilterSettings { shape, sampleRate, frequency, gain, q }; };

    switch (type)
    {
        case BiquadType::highPass:
            return with (isFirstOrder ? FilterShape::firstOrderHighPass : FilterShape::highPass);
        case BiquadType::lowPass:
            return with (isFirstOrder ? FilterShape::firstOrderLowPass : FilterShape::lowPass);
        case BiquadType::lowShelf:
            return with (FilterShape::lowShelf);
        case BiquadType::peak:
            return with (FilterShape::peak);
        case BiquadType::highShelf:
            return with (FilterShape::highShelf);
        case BiquadType::notch:
            return with (FilterShape::notch);
        case BiquadType::bandPass:
            return with (FilterShape::bandPass);
        case BiquadType::off:
            break;
    }

    return {};
}

}
