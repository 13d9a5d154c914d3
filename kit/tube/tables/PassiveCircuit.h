#pragma once

#include <cmath>
#include <complex>

namespace Vantor::Tables
{

using Complex = std::complex<double>;

inline double toDb (Complex response)
{
    return 10.0 * std::log10 (std::norm (response));
}

/** An analogue bell with relative bandwidth B and linear gain G: (s^2 + G B s + 1) / (s^2 + B s + 1). */
struct Bell
{
    double frequency, bandwidth, gain;

    Complex at (double f) const
    {
        const Complex s { 0.0, f / frequency };
        return (s * s + gain * bandwidth * s + 1.0) / (s * s + bandwidth * s + 1.0);
    }
};

/** A branch that is connected to the output through a potentiometer. All resistances are relative to the output's own. */
struct Branch
{
    double position; // wiper position: 0 is off, 1 is directly at the output
    double track; // the potentiometer's resistance
    Complex impedance; // impedance of the rest of the branch
};

/** Returns the response of a passive equaliser, relative to its output without branches. The output is fed through a
    series resistance. A branch from the input, which is stronger by the factor drive, boosts it; a branch to ground cuts
    it. Both branches load the output, and so each other.
*/
inline Complex respond (const Branch& boost, const Branch& cut, double drive)
{
    const auto inner = [] (const Branch& b) { return b.impedance + b.position * b.position + b.position * (1.0 - b.position) * b.track; };
    const auto a = inner (boost), b = inner (cut);
    const auto shared = boost.position * cut.position;
    const auto pull = drive - boost.position, load = -cut.position;

    return 1.0 + (boost.position * (b * pull - shared * load) + cut.position * (a * load - shared * pull)) / (a * b - shared * shared);
}

}
