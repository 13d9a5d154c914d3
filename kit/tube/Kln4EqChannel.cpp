/*
 * Turns six knob positions into three bells and runs a stereo signal through them in series. The
 * low and mid bells share one interpolated table, while the high bell has its own rows and a
 * formula for its level. Filtering and the reported response both use the coefficients of the last
 * update, so a changed control has no effect until updateCoefficients runs.
 */
#include "kit/tube/Kln4EqChannel.h"

#include "kit/tube/TableLookup.h"
#include "kit/tube/tables/Kln4Table.h"

namespace Vantor
{

namespace
{

constexpr TubeEqChannel::ControlRange controlRanges[] = {
    { 0.0f, 10.0f }, // low boost
    { 0.0f, 1.0f },
    { 0.0f, 10.0f }, // mid cut
    { 0.0f, 1.0f },
    { 0.0f, 10.0f }, // high boost
    { 0.0f, 1.0f },
};

/** The table row for each tenth of a knob's travel. */
constexpr float knobCurve[] = { 0.0f, 0.33f, 0.66f, 1.0f, 1.5f, 2.0f, 2.5f, 3.0f, 3.5f, 4.0f, 5.0f };

/** Each row holds the frequency in Hz, the bandwidth, and the linear gain above 1 at full boost. */
constexpr std::array<float, 3> highBoostRows[] = {
    { 1500.0f, 0.723f, 1.75f },
    { 2000.0f, 0.526f, 1.75f },
    { 3029.0f, 0.433f, 1.75f },
    { 4080.0f, 0.268f, 1.804f },
    { 5100.0f, 0.213f, 1.772f },
};

}

Kln4EqChannel::Kln4EqChannel() noexcept
    : TubeEqChannel (controlRanges)
{
    // A virtual call from the base constructor would not reach this override, so the first design
    // happens here.
    updateCoefficients();
}

void Kln4EqChannel::updateCoefficients() noexcept
{
    auto& [low, mid, high] = sections;

    // The boost and cut knobs go through knobCurve: 0.35 gives place 3.5, halfway between 1.0 and
    // 1.5, so row 1.25.
    const auto [f1, b1, g1, f2, b2, g2] = lookUp<6, 4> (
        kln4Table, kln4TableSize,
        { 4.0f * controls[lowFrequency],
          lookUp (knobCurve, 10.0f * controls[lowBoost]),
          10.0f * controls[midFrequency],
          lookUp (knobCurve, 10.0f * controls[midCut]) });

    low.setCoefficients (designBilinearSection (getRelativeFrequency (f1), b1, g1, 1.0f));
    mid.setCoefficients (designBilinearSection (getRelativeFrequency (f2), b2, g2, 1.0f));

    const auto [frequency, bandwidth, boost] = lookUp<3, 1> (highBoostRows, { std::size (highBoostRows) }, { 4.0f * controls[highFrequency] });
    const auto level = controls[highBoost], rest = 1.0f - level;
    // At level 0 the gain is 1 and the bell is flat. At 0.5 on the first row, the bandwidth is
    // 0.875 * 0.723 and the gain 1 + 0.6 * 0.5 * 1.75 = 1.525.
    high.setCoefficients (designBilinearSection (getRelativeFrequency (frequency), (1.0f - rest * rest * rest) * bandwidth,
                                                 1.0f + (0.8f * level + 0.2f) * level * boost, 1.0f));
}

void Kln4EqChannel::runFilters (float* left, float* right, int numSamples) noexcept
{
    auto running = sections; // a copy can stay in registers

    processFrames (left, right, numSamples, [&] (StereoFrame x) {
        for (auto& section : running)
            x = section (x);

        return x;
    });

    // Without this, the next block would start from an outdated filter state.
    sections = running;
}

void Kln4EqChannel::resetFilters() noexcept
{
    for (auto& section : sections)
        section.reset();
}

std::complex<double> Kln4EqChannel::getFilterResponse (double angle) const noexcept
{
    std::complex<double> response = 1.0;

    for (const auto& section : sections)
        response *= Vantor::getResponse (section.getCoefficients(), angle);

    return response;
}

}
