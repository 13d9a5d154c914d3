#include "kit/tube/Rtv2cEqChannel.h"

#include "kit/tube/StereoRun.h"
#include "kit/tube/TableLookup.h"
#include "kit/tube/tables/Rtv2cTable.h"

#include <cmath>

namespace Vantor
{

namespace
{

constexpr TubeEqChannel::ControlRange controlRanges[] = {
    { 0.0f, 10.0f }, // low boost
    { 20.0f, 100.0f },
    { 0.0f, 10.0f }, // low attenuation
    { 0.0f, 10.0f }, // bandwidth
    { 0.0f, 10.0f }, // high boost
    { 3000.0f, 16000.0f },
    { 0.0f, 10.0f }, // high attenuation
    { 5000.0f, 20000.0f },
};

constexpr double pi = 3.14159265358979323846;

// The capacitances in farads for 20, 30, ... 100 Hz.
constexpr float lowBoostCapacitance[] = { 1.98e-06f, 1.06e-06f, 8.86e-07f, 7.12e-07f, 5.38e-07f, 4.86e-07f, 4.34e-07f, 3.82e-07f, 3.3e-07f };
constexpr float lowAttenCapacitance[] = { 8.37e-08f, 4.14e-08f, 3.426e-08f, 2.713e-08f, 2e-08f, 1.785e-08f, 1.57e-08f, 1.355e-08f, 1.14e-08f };

// Rows of the table for 3, 4, ... 16 kHz, for 5, 10, 15 and 20 kHz, and along the travel of the high boost.
constexpr float boostFrequencyRows[] = { 0.0f, 1.0f, 2.0f, 2.14f, 2.3f, 3.0f, 3.4f, 4.0f, 4.3f, 5.0f, 5.1f, 5.2f, 5.25f, 5.9999f };
constexpr float attenFrequencyRows[] = { 0.0f, 1.0f, 1.5f, 1.9999f };
constexpr float highBoostRows[] = { 0.0f, 0.25f, 0.5f, 0.75f, 1.0f, 1.25f, 1.5f, 1.75f, 2.0f, 2.142857f, 2.2857144f, 2.4285715f,
                                    2.5714285f, 2.7142856f, 2.857143f, 3.0f, 3.2f, 3.4f, 3.7f, 4.0f, 4.999999f };

/** Where the high boost has its centre, for each of the frequency rows. */
constexpr float highBoostHz[] = { 3007.7456f, 4029.562f, 5032.9214f, 8164.4766f, 10049.775f, 12390.195f, 16706.938f };

// The presence bell: its table row for a low frequency of 20, 30, ... 100 Hz, and the table of Hz, bandwidth and gain.
constexpr float presenceRows[] = { 0.0f, 1.0f, 1.33f, 1.66f, 2.0f, 2.25f, 2.5f, 2.75f, 3.0f };
constexpr std::array<float, 3> presenceTable[] = {
    { 4680.0f, 2.8f, 1.056f },
    { 5500.0f, 3.0f, 1.02f },
    { 6500.0f, 3.0f, 1.0f },
    { 6500.0f, 3.0f, 1.0f },
};

/** Returns a potentiometer's relative resistance at a position. middle is its resistance at half travel. */
float taper (float position, float middle) noexcept
{
    if (middle > 0.5f)
        return 1.0f - taper (1.0f - position, 1.0f - middle);

    return position + (position * position * position - position) * (0.5f - middle) * 2.666667f;
}

}

Rtv2cEqChannel::Rtv2cEqChannel() noexcept
    : TubeEqChannel (controlRanges)
{
    updateCoefficients();
}

void Rtv2cEqChannel::updateCoefficients() noexcept
{
    updateHighSections();
    updateLowSections();
    setTableSection (controls[lowFrequency]);
}

void Rtv2cEqChannel::updateHighSections() noexcept
{
    const auto boostRow = lookUp (boostFrequencyRows, 13.0f * controls[highBoostFrequency]);

    const auto [k0, gain, timeConstant, depth] = lookUp<4, 5> (
        rtv2cTable, rtv2cTableSize,
        { boostRow,
          lookUp (attenFrequencyRows, 3.0f * controls[highAttenFrequency]),
          lookUp (highBoostRows, 20.0f * taper (controls[highBoost], 0.415f)),
          4.9999f * taper (controls[highAtten], 0.51f),
          3.9999f * taper (controls[highBandwidth], 0.617f) });

    // The bell is widened towards half the sample rate, where the bilinear transform would narrow it.
    const auto w = getRelativeFrequency (lookUp (highBoostHz, boostRow));
    const auto bandwidth = (1.0f + std::pow (3.0f * w, 4.0f)) * k0;

    auto& c = sections.highBoost.coefficients;
    c = designBilinearSection (w, bandwidth, gain, 1.0f);

    const auto t = std::tan (static_cast<float> (pi * static_cast<double> (w)));
    const auto magnitude = static_cast<float> (std::abs (Vantor::getResponse (c, 4.0 * pi * static_cast<double> (w * w))));
    const auto correction = (magnitude - 1.0f) / (1.0f + bandwidth * t + t * t);
    c.b0 += correction;
    c.b1 -= 2.0f * correction;
    c.b2 += correction;

    const auto f = std::exp (-1.0f / (std::max (timeConstant, 0.00001f) * sampleRate));
    const auto pole = 2.0f * f - 1.0f;
    sections.highAtten.coefficients = { 1.0f - f * depth, f * depth - pole, 0.0f, pole, 0.0f };
}

void Rtv2cEqChannel::updateLowSections() noexcept
{
    const auto frequency = controls[lowFrequency];
    const auto boost = taper (controls[lowBoost], 0.27f), atten = taper (controls[lowAtten], 0.633f);

    // Without boost this section gets no input, but keeps its pole so that its state decays. Cutting it off would click.
    auto& lowBoostSection = sections.lowBoost.coefficients;
    const auto boostPole = boost > 0.0f ? std::exp (-1.0f / ((4999.0f * boost + 1.0f) * sampleRate * lookUp (lowBoostCapacitance, 8.0f * frequency)))
                                        : lowBoostSection.a1;
    lowBoostSection = { 6.2f * boost * (1.0f - boostPole), 0.0f, 0.0f, boostPole, 0.0f };

    const auto attenPole = std::exp (-1.0f / ((10000.0f * atten + 1000.0f) * sampleRate * lookUp (lowAttenCapacitance, 8.0f * frequency)));
    const auto pull = 1.0f + (0.1f * boost - 0.01f) * (1.0f - frequency); // how the boost affects the attenuation
    sections.lowAtten.coefficients = { 1.0f - 0.906f * atten * (1.0f - attenPole) * pull, -attenPole, 0.0f, attenPole, 0.0f };
}

void Rtv2cEqChannel::setTableSection (float position) noexcept
{
    const auto [frequency, bandwidth, gain] = lookUp<3, 1> (presenceTable, { std::size (presenceTable) }, { lookUp (presenceRows, 8.0f * position) });
    sections.presence.coefficients = designBilinearSection (getRelativeFrequency (frequency), bandwidth, gain, 1.094f);
}

void Rtv2cEqChannel::runFilters (float* left, float* right, int numSamples) noexcept
{
    StereoRun<1> low (sections.lowBoost), lowCut (sections.lowAtten), highCut (sections.highAtten);
    StereoRun high (sections.highBoost), presence (sections.presence);

    processFrames (left, right, numSamples, [&] (StereoFrame x) { return presence (low (x) + high (highCut (lowCut (x)))); });
}

void Rtv2cEqChannel::resetFilters() noexcept
{
    for (auto* section : { &sections.lowBoost, &sections.lowAtten, &sections.highBoost, &sections.highAtten, &sections.presence })
        section->reset();
}

std::complex<double> Rtv2cEqChannel::getFilterResponse (double angle) const noexcept
{
    const auto at = [angle] (const TubeBiquad& section) { return Vantor::getResponse (section.coefficients, angle); };
    return at (sections.presence) * (at (sections.lowBoost) + at (sections.highBoost) * at (sections.highAtten) * at (sections.lowAtten));
}

}
