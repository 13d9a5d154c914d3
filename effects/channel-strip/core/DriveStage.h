#pragma once

#include "kit/tube/CubicSaturation.h"
#include "kit/tube/ToneFilter.h"

namespace Vantor
{

/** The channel strip's saturation, for a stereo pair, one call a sample and channel: a cubic on what
    passes the tone low-passes, and a soft clipper on the whole signal. Audio thread only.
*/
class DriveStage
{
public:
    void setSampleRate (float newRate) noexcept { toneFilter.setSampleRate (newRate); }
    void setToneFrequency (float frequency) noexcept { toneFilter.setFrequency (frequency); }

    /** The drive runs from 0 to 1. */
    void setDrive (float newDrive) noexcept;

    float processSample (float x, int channel) noexcept
    {
        const auto f = toneFilter.processSample (x, channel);
        return x - f + cubic (f);
    }

    /** Returns the DC offset that processSample adds to silence. */
    float getOffset() const noexcept { return cubic.constant; }

    /** Returns the input, limited to full scale, at drive 0. */
    float processSoftClip (float x) const noexcept;

    void reset() noexcept { toneFilter.reset(); }
    bool isFinite() const noexcept { return toneFilter.isFinite(); }

private:
    /** A parabola of slope 2 at 0 that meets its threshold with slope 0, mixed with the input. */
    struct SoftClipRecord
    {
        float threshold = 1.0f, inputGain = 1.0f, curvature = 1.0f;
        float wetGain = 0.0f, dryGain = 1.0f;
    };

    ToneFilter toneFilter;
    CubicSaturation cubic;
    SoftClipRecord softClip;
};

}
