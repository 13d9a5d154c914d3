#pragma once

#include <array>

namespace Vantor
{

/** The harmonics that a tube adds at moderate levels: a third-order Chebyshev polynomial, expanded into powers of x. */
struct CubicSaturation
{
    float constant = 0.0f, linear = 1.0f, square = 0.0f, cube = 0.0f;

    /** The drive runs from 0, which changes nothing, to 1. */
    void setDrive (float drive) noexcept
    {
        const auto amount = (drive * drive) * (drive * drive);
        const auto second = 0.025f * amount;
        const auto third = -0.2f * amount;

        constant = -second;
        linear = 1.0f + third - 3.0f * third;
        square = 2.0f * second;
        cube = 4.0f * third;
    }

    /** The weights of the Chebyshev polynomials of the first, second and third order. */
    std::array<float, 3> getHarmonics() const noexcept
    {
        const auto third = cube / 4.0f;
        return { 1.0f + third, square / 2.0f, third };
    }

    /** Shapes a single sample or a StereoFrame. */
    template <typename Sample>
    Sample operator() (Sample x) const noexcept
    {
        return constant + x * (linear + x * (square + x * cube));
    }
};

}
