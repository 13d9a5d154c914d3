#pragma once

namespace Vantor
{

/** One sample of the left and right channel, which the CPU processes as one vector. In single precision a filter with a
    low corner frequency would add rumble at -70 dB, and two doubles cost no more.
*/
using StereoFrame = double __attribute__ ((vector_size (16)));

/** Replaces each frame of a stereo pair with the function's result for it. */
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
