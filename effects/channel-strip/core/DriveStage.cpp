#include "effects/channel-strip/core/DriveStage.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

void DriveStage::setDrive (float drive) noexcept
{
    cubic.setDrive (drive);

    const auto amount = 2.0f * drive * drive;
    softClip.inputGain = std::max (1.0f, amount);
    softClip.curvature = softClip.inputGain * softClip.inputGain;
    softClip.threshold = 1.0f / softClip.curvature;
    softClip.wetGain = std::min (0.98f, amount);
    softClip.dryGain = 1.0f - softClip.wetGain;
}

float DriveStage::processSoftClip (float x) const noexcept
{
    const auto u = softClip.inputGain * x;
    const auto level = std::abs (u);
    const auto shaped = level >= softClip.threshold ? std::copysign (softClip.threshold, u) : (2.0f - level * softClip.curvature) * u;

    return std::clamp (softClip.wetGain * shaped + softClip.dryGain * x, -1.0f, 1.0f);
}

}
