#pragma once

#include "kit/dsp/filters/Cookbook.h"

namespace Vantor
{

/** The type of a filter. The effects' parameters store these numbers. */
enum class BiquadType
{
    highPass,
    lowShelf,
    peak,
    highShelf,
    lowPass,
    notch,
    bandPass,
    off
};

/** Returns the design settings for a filter type. For high-pass and low-pass the gain is the slope in dB per octave: 6
    gives a first-order filter, anything else a second-order one.
*/
FilterSettings filterSettingsFor (BiquadType, double sampleRate, float frequency, float gain, float q) noexcept;

}
