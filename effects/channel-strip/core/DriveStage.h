#pragma once

#include "kit/tube/CubicSaturation.h"
#include "kit/tube/ToneFilter.h"

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** The channel strip's saturation: a cubic on what passes the tone low-passes, then a soft clipper on the whole signal.
    Audio thread only.
*/
class DriveStage
{
public:
    void setSampleRate (float newRate) noexcept { toneFilter.setSampleRate (newRate); }
    void setToneFrequency (float frequency) noexcept { toneFilter.setFrequency (frequency); }

    /** Both drives run from 0 to 1. At 0 the cubic changes nothing, and the soft clipper only limits to full scale. */
    void setDrive (float cubicDrive, float softClipDrive) noexcept;

    /** Saturates one or two channels into another buffer of the same size. Silence stays silence. */
    void process (const juce::AudioBuffer<float>& source, juce::AudioBuffer<float>& destination) noexcept;

    void reset() noexcept { toneFilter.reset(); }
    bool isFinite() const noexcept { return toneFilter.isFinite(); }

private:
    /** A parabola of slope 2 at 0 that meets its threshold with slope 0, mixed with the input. */
    struct SoftClip
    {
        float threshold = 1.0f, inputGain = 1.0f, curvature = 1.0f;
        float wetGain = 0.0f, dryGain = 1.0f;

        float operator() (float x) const noexcept;
    };

    ToneFilter toneFilter;
    CubicSaturation cubic;
    SoftClip softClip;
};

}
