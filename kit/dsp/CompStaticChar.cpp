#include "kit/dsp/CompStaticChar.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

BasicCompStaticChar::BasicCompStaticChar (float thresholdDb, float newRatio, float newKnee, float rangeDb)
    : threshold (thresholdDb), ratio (newRatio), knee (newKnee), range (rangeDb)
{
}

float BasicCompStaticChar::computeOutputLevel (float inputDb) const
{
    const auto kneeWidth = 35.0f * knee;
    const auto above = inputDb - threshold;

    if (2.0f * above < -kneeWidth)
        return inputDb;

    if (kneeWidth >= std::abs (2.0f * above))
    {
        const auto inKnee = above + kneeWidth / 2.0f;
        const auto bend = kneeWidth > 0.0f ? inKnee * inKnee / (2.0f * kneeWidth) : 0.0f;
        return std::max (inputDb + (1.0f / ratio - 1.0f) * bend, inputDb - range);
    }

    return std::max (threshold + above / ratio, inputDb - range);
}

}
