#include "kit/tube/TubeEqChannel.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

namespace
{

constexpr TubeEqChannel::ControlRange tubeRanges[] = {
    { 1000.0f, 7000.0f }, // tone in Hz
    { 0.0f, 10.0f }, // drive
    { 0.0f, 12.0f }, // a level that nothing reads
};

}

void TubeEqChannel::setUpTube() noexcept
{
    tube.setSampleRate (sampleRate);
    tube.setCurveType (1);
    setControl (numFilterControls, 0.5f);
    setControl (numFilterControls + 1, 0.25f);
}

void TubeEqChannel::setSampleRate (float newRate) noexcept
{
    sampleRate = newRate;
    tube.setSampleRate (newRate);
    updateCoefficients();
}

void TubeEqChannel::setControl (unsigned index, float position) noexcept
{
    if (index >= numFilterControls + numTubeControls)
        return;

    // NaN becomes 0 here, because positions are used as table indexes.
    position = position > 0.0f ? std::min (position, 1.0f) : 0.0f;

    if (position == controls[index])
        return;

    controls[index] = position;

    if (index == numFilterControls)
        tube.setToneFrequency (denormalise (index));
    else if (index == numFilterControls + 1)
        tube.setDrive (position);
}

void TubeEqChannel::setControlRate (double stepsPerSecond) noexcept
{
    // Coefficients move in steps, so a glide takes twice the time of one that moves with each sample.
    for (auto& glide : glides)
        glide.reset (2.0 * stepsPerSecond);
}

bool TubeEqChannel::stepControls() noexcept
{
    const auto former = controls;
    auto isMoving = false;

    for (unsigned index = 0; index < numFilterControls; ++index)
    {
        setControl (index, glides[index].getNextValue());
        isMoving |= glides[index].isMoving();
    }

    if (controls != former)
        updateCoefficients();

    return isMoving;
}

float TubeEqChannel::denormalise (unsigned index) const noexcept
{
    if (index >= numFilterControls + numTubeControls)
        return 0.0f;

    const auto& range = index < numFilterControls ? ranges[index] : tubeRanges[index - numFilterControls];
    return range.minimum + (range.maximum - range.minimum) * controls[index];
}

float TubeEqChannel::getRelativeFrequency (float frequency) const noexcept
{
    return std::min (frequency / sampleRate, 0.49f);
}

void TubeEqChannel::processStereo (float* left, float* right, int numSamples) noexcept
{
    runFilters (left, right, numSamples);
    tube.process (left, right, numSamples);

    // Checking the output is enough: a non-finite value in the filter state has also reached it. The compiler can count
    // several samples at once.
    int numBad = 0;

    for (int i = 0; i < numSamples; ++i)
        numBad += std::abs (left[i] + right[i]) <= std::numeric_limits<float>::max() ? 0 : 1;

    if (numBad == 0)
        return;

    reset();
    std::fill_n (left, numSamples, 0.0f);
    std::fill_n (right, numSamples, 0.0f);
}

void TubeEqChannel::reset() noexcept
{
    resetFilters();
    tube.reset();

    for (auto& glide : glides)
        glide.reset();
}

std::complex<double> TubeEqChannel::getResponse (double frequency) const noexcept
{
    return getFilterResponse (2.0 * 3.14159265358979323846 * frequency / static_cast<double> (sampleRate));
}

}
