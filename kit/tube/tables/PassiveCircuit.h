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

/** Frequency, bandwidth in relation to it, and linear gain G: (s^2 + G B s + 1) / (s^2 + B s + 1). */
struct Bell
{
    double frequency, bandwidth, gain;

    Complex at (double f) const
    {
        const Complex s { 0.0, f / frequency };
        return (s * s + gain * bandwidth * s + 1.0) / (s * s + bandwidth * s + 1.0);
    }
};

/** A branch that hangs on the output through a potentiometer. All resistances are relative to the output's own. */
struct Branch
{
    double position; // of the wiper: 0 is off, 1 the output itself
    double track; // the potentiometer's resistance
    Complex impedance; // of the rest
};

/** The heart of a passive equaliser: an output that hears the signal behind a resistance. A branch from the full signal,
    which is stronger there by the drive, boosts it; a branch to ground cuts it. Both load the output, and so each other.

    @returns the output in relation to the one without branches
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
