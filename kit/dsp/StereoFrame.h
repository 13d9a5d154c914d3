#pragma once

namespace Vantor
{

/** One sample of each channel, left and right, which the processor works on together.

    In single precision a filter with a low corner would leave a rumble at -70 dB; two doubles cost the same.
*/
using StereoFrame = double __attribute__ ((vector_size (16)));

/** Replaces each frame of two channels by what a function makes of it. */
template <typename Function>
void processFrames (float* left, float* right, int numSamples, Function&& function) noexcept
{
    for (int i = 0; i < numSamples; ++i)
    {
        const StereoFrame y = function (StereoFrame { left[i], right[i] });
        left[i] = static_cast<float> (y[0]);
        right[i] = static_cast<float> (y[1]);
    }
}

}
