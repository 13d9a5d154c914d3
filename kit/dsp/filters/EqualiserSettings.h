#pragma once

#include "kit/dsp/filters/BiquadType.h"

#include <array>

namespace Vantor
{

/** The bands of the six-band equaliser, in the order of the signal. */
inline constexpr std::array sixBandTypes { BiquadType::highPass, BiquadType::lowShelf, BiquadType::peak,
                                           BiquadType::peak, BiquadType::highShelf, BiquadType::lowPass };

/** Returns a band's effective filter type. hasOtherType turns a shelf into a peak, and a peak into a notch. In solo, a
    peak or a notch becomes a band-pass.
*/
BiquadType getFilterKind (BiquadType firstType, bool hasOtherType, bool isSolo) noexcept;

/** Everything that an equaliser's sound and its curves depend on. Any thread. */
struct EqualiserSettings
{
    static constexpr int maxBands = 6;

    struct Band
    {
        BiquadType firstType = BiquadType::off;
        bool isOn = false;
        bool hasOtherType = false;
        float frequencyHz = 1000.0f;
        float gainDb = 0.0f; // for a high-pass or low-pass this is the slope
        float q = 0.7f;

        bool operator== (const Band&) const = default;
    };

    std::array<Band, maxBands> bands {};
    bool isSolo = false;
    int selectedBand = 0; // in solo, the only active band

    /** Returns pass-through settings for a band that is off, is disabled by another band's solo, or doesn't exist. */
    FilterSettings getFilterSettings (int band, double sampleRate) const noexcept;

    bool operator== (const EqualiserSettings&) const = default;
};

}
