#pragma once

#include "kit/tube/CubicSaturation.h"
#include "kit/tube/PolyphaseOversampler.h"
#include "kit/tube/ToneFilter.h"

#include <array>

namespace Vantor
{

/** The saturation after a vintage equaliser, for a stereo pair.

    One number, the drive, sets how hard it works; the curve type gives it one of seven characters. Types 1 to 4 shape
    only what passes the band filter, at the DAW's sample rate; types 5 to 7 shape the whole signal oversampled. Any
    other type passes the signal bit for bit. Audio thread only.
*/
class TubeStage
{
public:
    TubeStage() noexcept;

    void setSampleRate (float newRate) noexcept;

    void setToneFrequency (float frequency) noexcept { toneFilter.setFrequency (frequency); }

    /** The drive runs from 0 to 1. Only the parameters of the current curve type follow. */
    void setDrive (float newDrive) noexcept;
    void setCurveType (int newType) noexcept;

    float processSample (float x, int channel) noexcept
    {
        if (curveType != 1)
            return processOtherCurve (x, channel);

        const auto f = band (x, channel);
        return x - f + cubic (f);
    }

    /** Processes both channels in place; for mono, pass the same channel twice. */
    void process (float* left, float* right, int numSamples) noexcept;

    void reset() noexcept;

    /** Returns false if filter state that the current curve type uses is not finite. */
    bool isFinite() const noexcept;

    /** The curve of type 1. */
    const CubicSaturation& getCubic() const noexcept { return cubic; }
    const ToneFilter& getToneFilter() const noexcept { return toneFilter; }

    /** If true, the tone filter selects the saturated band in place of the fixed low-passes at 9 kHz. */
    bool useToneSections = false;

private:
    /** A curve that is linear between the knees, and then follows a parabola that meets its ceiling without a corner. */
    struct SoftClip
    {
        float negativeKnee = -0.5f, negativeCeiling = -0.7f, negativeWidth = 0.4f, negativeCurvature = 1.25f;
        float inputGain = 1.0f, outputGain = 1.0f;

        float operator() (float x) const noexcept;
    };

    float band (float x, int channel) noexcept
    {
        if (useToneSections)
            return toneFilter.processSample (x, channel);

        return bandFilter2.processSample (bandFilter1.processSample (x, channel), channel);
    }

    float processOtherCurve (float x, int channel) noexcept;
    float seventhOrder (float x) const noexcept;

    CubicSaturation cubic;
    TubeBiquad bandFilter1, bandFilter2;
    ToneFilter toneFilter;
    SoftClip softClip;
    std::array<float, 8> polynomial {};
    PolyphaseOversampler oversampler;

    float drive = 0.0f;
    float sampleRate = 48000.0f;
    int curveType = 0;
};

}
