/*
 * Feeds one second of a sine to a function and correlates the second half of its output with a
 * rotating phasor at the harmonic's frequency.
 */
#include "tests/support/Signals.h"

#include <cmath>
#include <complex>

namespace Vantor::Test
{

double harmonicDbfs (const std::function<float (float)>& process, int harmonic, double frequency, double sineDbfs, double sampleRate)
{
    const auto step = 2.0 * 3.14159265358979323846 * frequency / sampleRate;
    const auto amplitude = std::pow (10.0, sineDbfs / 20.0);
    const auto half = static_cast<int> (sampleRate / 2.0);
    std::complex<double> sum;

    for (int i = 0; i < 2 * half; ++i)
    {
        const auto y = process (static_cast<float> (amplitude * std::sin (step * i)));

        if (i >= half)
            sum += static_cast<double> (y) * std::polar (1.0, -step * harmonic * i);
    }

    // A harmonic of amplitude 1 sums to half / 2, so this scaling gives 0 dBFS.
    return 20.0 * std::log10 (2.0 * std::abs (sum) / half);
}

}
