#pragma once

#include "kit/dsp/Biquad.h"

#include <array>

namespace Vantor
{

/** The bands of the six-band equaliser, in the order of the signal. */
inline constexpr std::array sixBandTypes { BiquadType::highPass, BiquadType::lowShelf, BiquadType::peak,
                                           BiquadType::peak, BiquadType::highShelf, BiquadType::lowPass };

/** What a band does: its other type makes a shelf a peak, and a peak a notch. With solo on, a peak or a notch lets only
    its own range through.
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
        float gainDb = 0.0f; // high-pass and low-pass have their slope here
        float q = 0.7f;

        bool operator== (const Band&) const = default;
    };

    std::array<Band, maxBands> bands {};
    bool isSolo = false;
    int selectedBand = 0; // with solo on, the only band that works

    /** A band that is off, silenced by solo or doesn't exist lets everything through. */
    FilterSettings getFilterSettings (int band, double sampleRate) const noexcept;

    bool operator== (const EqualiserSettings&) const = default;
};

}
