#pragma once

#include <functional>

namespace Vantor::Test
{

/** Returns the level in dBFS of one harmonic in a process's response to a sine. The process gets one sample at a time,
    and the first half second is skipped.
*/
double harmonicDbfs (const std::function<float (float)>& process, int harmonic, double frequency = 1000.0, double sineDbfs = 0.0, double sampleRate = 48000.0);

}
