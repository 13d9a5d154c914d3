#include "effects/channel-strip/core/DriveStage.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

inline float limitInput (float x) noexcept
{
    return std::clamp (x, -1.12f, 1.26f);
}

}

void DriveStage::setDrive (float cubicDrive, float softClipDrive) noexcept
{
    cubic.setDrive (cubicDrive);

    const auto amount = 2.0f * softClipDrive * softClipDrive;
    softClip.inputGain = std::max (1.0f, amount);
    softClip.curvature = softClip.inputGain * softClip.inputGain;
    softClip.threshold = 1.0f / softClip.curvature;
    softClip.wetGain = std::min (0.98f, amount);
    softClip.dryGain = 1.0f - softClip.wetGain;
}

inline float DriveStage::SoftClip::operator() (float x) const noexcept
{
    // The parabola's top is at the threshold, so a limit on its input also limits its output, without a branch.
    const auto u = std::clamp (inputGain * x, -threshold, threshold);
    const auto shaped = (2.0f - std::abs (u) * curvature) * u;
    return std::clamp (wetGain * shaped + dryGain * x, -1.0f, 1.0f);
}

void DriveStage::process (const juce::AudioBuffer<float>& source, juce::AudioBuffer<float>& destination) noexcept
{
    const auto numChannels = source.getNumChannels(), numSamples = source.getNumSamples();

    for (int channel = 0; channel < numChannels; ++channel)
    {
        const auto* input = source.getReadPointer (channel);
        auto* band = destination.getWritePointer (channel);

        for (int i = 0; i < numSamples; ++i)
            band[i] = limitInput (input[i]);
    }

    toneFilter.process (destination.getWritePointer (0), destination.getWritePointer (numChannels - 1), numSamples);

    // Copies can stay in registers.
    const auto curve = cubic;
    const auto clip = softClip;

    // The curves add a DC offset to silence. The strip's high-pass would remove it too, but with a thump when it starts.
    const auto offset = clip (curve.constant);

    for (int channel = 0; channel < numChannels; ++channel)
    {
        const auto* input = source.getReadPointer (channel);
        auto* samples = destination.getWritePointer (channel);

        for (int i = 0; i < numSamples; ++i)
            samples[i] = clip (limitInput (input[i]) - samples[i] + curve (samples[i])) - offset;
    }
}

}
