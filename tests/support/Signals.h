#pragma once

#include <functional>

namespace Vantor::Test
{

/** The level in dB, against full scale, of one frequency in what a process makes of a sine. The process is
    given one sample at a time; the first half second is left out.
*/
double harmonicDbfs (const std::function<float (float)>& process, int harmonic, double frequency = 1000.0, double sineDbfs = 0.0, double sampleRate = 48000.0);

}
