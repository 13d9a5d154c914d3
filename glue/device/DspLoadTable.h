/*
 * Holds the costs that costOfEffect looks up: the stereo flag picks the table, the effect type the
 * row, and the sample rate's place in sampleRates the column.
 */
#pragma once

#include "glue/device/EffectTypes.h"

namespace Vantor::DspLoad
{

/** Percent of the interface's DSP that one effect takes, at each of the sample rates and at any other. */
struct EffectCost
{
    int effectType;
    /* One entry for each of the sampleRates, in their order, then one for other rates. A new rate
       needs a new column in every row. */
    float percent[7];
};

inline constexpr int sampleRates[] = { 44100, 48000, 88200, 96000, 176400, 192000 };

inline constexpr EffectCost monoCosts[] = {
    { EffectType::modernEq, { 1.4285715f, 1.4285715f, 5.0f, 5.0f, 12.5f, 16.666666f, 100.0f } },
    { EffectType::tubeProgramEq, { 2.3809524f, 2.3809524f, 10.0f, 10.0f, 25.0f, 25.0f, 100.0f } },
    { EffectType::modernCompressor, { 3.5714285f, 3.5714285f, 10.0f, 10.0f, 50.0f, 50.0f, 0.0f } },
    { EffectType::opticalCompressor, { 7.142857f, 7.142857f, 33.333332f, 33.333332f, 50.0f, 50.0f, 0.0f } },
    { EffectType::tubeMidRangeEq, { 1.7857143f, 2.3809524f, 5.0f, 10.0f, 20.0f, 20.0f, 100.0f } },
    { EffectType::channelStrip, { 7.142857f, 7.142857f, 20.0f, 20.0f, 50.0f, 50.0f, 100.0f } },
};

/* Listed in full because stereo is not always twice mono: an optical compressor at 88200 Hz takes
   33.3 percent in mono and 50 in stereo. */
inline constexpr EffectCost stereoCosts[] = {
    { EffectType::modernEq, { 2.857143f, 2.857143f, 10.0f, 10.0f, 25.0f, 33.333332f, 200.0f } },
    { EffectType::tubeProgramEq, { 4.7619047f, 4.7619047f, 20.0f, 20.0f, 50.0f, 50.0f, 200.0f } },
    { EffectType::modernCompressor, { 3.5714285f, 7.142857f, 10.0f, 20.0f, 50.0f, 50.0f, 0.0f } },
    { EffectType::opticalCompressor, { 14.285714f, 14.285714f, 50.0f, 50.0f, 100.0f, 100.0f, 0.0f } },
    { EffectType::tubeMidRangeEq, { 3.5714285f, 4.7619047f, 10.0f, 20.0f, 40.0f, 40.0f, 200.0f } },
    { EffectType::channelStrip, { 14.285714f, 14.285714f, 50.0f, 50.0f, 100.0f, 100.0f, 200.0f } },
};

}
