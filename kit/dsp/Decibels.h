#pragma once

#include <cstdint>
#include <cstring>

/** Fast decibel conversions for use on every sample. They are exact to 0.00001 dB, and have no branches so that loops
    vectorise.
*/
namespace Vantor
{

struct Octaves
{
    float exponent, mantissa;
};

/** Splits a positive, finite gain into 2^exponent times a mantissa between sqrt (1/2) and sqrt (2). */
inline Octaves splitOctaves (float gain) noexcept
{
    constexpr std::int32_t rootOfHalf = 0x3f3504f3;

    std::int32_t bits;
    std::memcpy (&bits, &gain, sizeof (bits));

    const auto exponentBits = (bits - rootOfHalf) & ~0x7fffff;
    const auto mantissaBits = bits - exponentBits;
    float mantissa;
    std::memcpy (&mantissa, &mantissaBits, sizeof (mantissa));

    return { .exponent = static_cast<float> (exponentBits >> 23), .mantissa = mantissa };
}

/** The level of a linear gain, which must be positive and finite. */
inline float gainToDb (float gain) noexcept
{
    constexpr auto dbPerOctave = 6.02059991f;

    const auto [exponent, mantissa] = splitOctaves (gain);
    const auto x = mantissa - 1.0f;
    const auto higherTerms = -0.35896325f + x * (0.29725077f + x * (-0.27268621f + x * 0.17065682f));
    const auto log2 = x * (1.44269970f + x * (-0.72137583f + x * (0.48046623f + x * higherTerms)));
    return dbPerOctave * (exponent + log2);
}

/** The linear gain of a level between -700 and 700 dB. 0 dB is exactly 1. */
inline float dbToGain (float db) noexcept
{
    constexpr auto octavesPerDb = 0.166096405f;

    const auto octaves = db * octavesPerDb;
    const auto nearest = static_cast<std::int32_t> (octaves + 128.5f) - 128;
    const auto x = octaves - static_cast<float> (nearest);

    const auto scaleBits = (nearest + 127) * 0x800000;
    float scale;
    std::memcpy (&scale, &scaleBits, sizeof (scale));

    return scale * (1.0f + x * (0.69314698f + x * (0.24022242f + x * (0.05550733f + x * (0.0096714985f + x * 0.0013264747f)))));
}

}
