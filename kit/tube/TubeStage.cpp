/*
 * Shapes a mono signal or a stereo pair in place with the saturation curve that curveType selects.
 * The setters turn the drive into parameters for the current curve only, so changing the type
 * derives them again. Types 1 to 4 split off a band f, shape it and add back the untouched rest as
 * x - f, while types 5 to 7 hand the whole sample to the oversampler.
 */
#include "kit/tube/TubeStage.h"

#include "kit/tube/StereoRun.h"

#include <cmath>

namespace Vantor
{

TubeStage::TubeStage() noexcept
{
    setSampleRate (sampleRate);

    // Gives these curves parameters at the initial drive; 0 comes last so that a new stage passes
    // the signal through.
    for (const auto type : { 5, 3, 1, 0 })
        setCurveType (type);
}

void TubeStage::setSampleRate (float newRate) noexcept
{
    // The band filters lose their state only on a real change, so repeating a call with the same
    // rate leaves it intact.
    if (newRate != sampleRate)
    {
        bandFilter1.reset();
        bandFilter2.reset();
    }

    sampleRate = newRate;
    toneFilter.setSampleRate (sampleRate);
    oversampler.setSampleRate (sampleRate);

    const auto lowPass = designFilter ({ FilterShape::lowPass, static_cast<double> (sampleRate), 9000.0f, 0.0f, 0.7f });
    bandFilter1.coefficients = lowPass;
    bandFilter2.coefficients = lowPass;
}

void TubeStage::setCurveType (int newType) noexcept
{
    curveType = newType;
    setDrive (drive);
}

void TubeStage::setDrive (float newDrive) noexcept
{
    drive = newDrive;
    const auto square = drive * drive;
    // The fourth power keeps the lower half of the range gentle: a drive of 0.5 gives 0.0625, so
    // type 3 gets an input gain of 1.625 rather than 6.
    const auto amount = square * square;

    switch (curveType)
    {
        case 1:
            cubic.setDrive (drive);
            break;

        case 2:
            // Weights of the Chebyshev polynomials T0 to T7. At a drive of 0 only T1 remains,
            // which is x itself.
            polynomial = { 0.0f, 1.0f - 0.3f * amount, 0.028f * drive * amount, -0.3f * amount,
                           0.014f * drive * amount, 0.126f * amount, 0.011f * drive * amount, -0.067f * amount };
            break;

        case 3:
            // Types 3 and 4 share softClip, so the default knees must be restored after type 4.
            softClip = {};
            softClip.inputGain = 1.0f + 10.0f * amount;
            softClip.outputGain = 1.0f - 0.6f * amount;
            break;

        case 4:
            softClip = { .negativeKnee = -0.3f, .negativeCeiling = -0.4f, .negativeWidth = 0.2f, .negativeCurvature = 2.5f };
            softClip.inputGain = 1.0f + 10.0f * amount;
            softClip.outputGain = 1.0f - 0.5f * square;
            break;

        case 5:
            oversampler.setGainAndOutput (std::pow (10.0f, drive), 0.95f - 0.2f * drive);
            oversampler.setBias (0.0f);
            break;

        case 6:
        {
            const auto rest = (1.0f - drive) * (1.0f - drive);
            oversampler.setGainAndOutput (0.66f * std::pow (10.0f, drive), 0.63f * rest * rest + 0.7f);
            oversampler.setBias (-0.35f);
            break;
        }

        case 7:
            oversampler.setSlew (4.0f * std::pow (0.00025f, drive));
            break;

        default:
            break;
    }
}

float TubeStage::SoftClip::operator() (float x) const noexcept
{
    constexpr auto positiveKnee = 0.5f, positiveWidth = 0.5f, positiveCeiling = 0.75f;
    auto e = x * inputGain;

    if (e > positiveKnee)
    {
        const auto over = e - positiveKnee;
        e = over >= positiveWidth ? positiveCeiling : e - over * over;
    }
    else if (e < negativeKnee)
    {
        const auto over = negativeKnee - e;
        // Width, ceiling and curvature must agree so that the parabola reaches the ceiling with
        // zero slope: for type 4, e = -0.5 gives over = 0.2, and -0.5 + 0.04 * 2.5 = -0.4.
        e = over >= negativeWidth ? negativeCeiling : e + over * over * negativeCurvature;
    }

    return outputGain * e;
}

float TubeStage::seventhOrder (float x) const noexcept
{
    auto next = 0.0f, afterNext = 0.0f;

    // Clenshaw's recurrence, from the highest term down. Term 0 is not added, so polynomial[0] has
    // to stay 0.
    for (auto k = polynomial.size() - 1; k > 0; --k)
    {
        const auto current = 2.0f * x * next - afterNext + polynomial[k];
        afterNext = next;
        next = current;
    }

    return x * next - afterNext;
}

float TubeStage::processOtherCurve (float x, int channel) noexcept
{
    switch (curveType)
    {
        case 2:
        {
            const auto f = band (x, channel);
            return x - f + seventhOrder (f);
        }

        case 3:
        case 4:
        {
            const auto f = band (x, channel);
            return x - f + softClip (f);
        }

        case 5:
        case 6:
            return oversampler.processClipped (channel, x);

        case 7:
            return oversampler.processSlewLimited (channel, x);

        default:
            return x;
    }
}

void TubeStage::process (float* left, float* right, int numSamples) noexcept
{
    if (curveType == 1 && ! useToneSections)
    {
        StereoRun first (bandFilter1), second (bandFilter2);
        const auto curve = cubic; // a copy can stay in registers

        processFrames (left, right, numSamples, [&] (StereoFrame x) {
            const auto f = second (first (x));
            return x - f + curve (f);
        });

        return;
    }

    for (int i = 0; i < numSamples; ++i)
    {
        left[i] = processSample (left[i], 0);

        // In mono both pointers are equal, and a second pass would shape the same sample twice.
        if (right != left)
            right[i] = processSample (right[i], 1);
    }
}

void TubeStage::reset() noexcept
{
    bandFilter1.reset();
    bandFilter2.reset();
    toneFilter.reset();
    oversampler.reset();
}

bool TubeStage::isFinite() const noexcept
{
    // Tested first because these types bypass the band filters, whatever useToneSections says.
    if (curveType >= 5 && curveType <= 7)
        return oversampler.isFinite();

    if (useToneSections)
        return toneFilter.isFinite();

    return bandFilter1.isFinite() && bandFilter2.isFinite();
}

}
