#include "kit/tube/tables/Rtv2cCircuit.h"

#include "kit/tube/tables/Correction.h"
#include "kit/tube/tables/PassiveCircuit.h"

#include <algorithm>
#include <cmath>

namespace Vantor::Tables
{

namespace
{

using Row = std::array<double, 4>;

enum Value
{
    bandwidth,
    gain,
    timeConstant,
    depth
};

struct Place
{
    std::size_t boostFrequency, attenFrequency, boost, atten, bandwidth;
};

constexpr auto pi = 3.14159265358979323846;

struct Coil
{
    double frequency;
    double reactance; // at that frequency; like all resistances here, in relation to the output's own
};

constexpr Coil coils[] = {
    { 3007.7456, 3.495 },
    { 4029.562, 2.37 },
    { 5032.9214, 2.622 },
    { 8164.4766, 3.267 },
    { 10049.775, 4.018 },
    { 12390.195, 4.949 },
    { 16706.938, 6.665 },
};

/** The measured full boost at 8 kHz for each bandwidth row, and the coils' own resistance. */
constexpr double boostGains[] = { 10.658, 6.93333, 5.28027, 4.34774, 3.74836 };
constexpr double boostBandwidths[] = { 0.382568, 0.621298, 0.859346, 1.09672, 1.33326 };
constexpr auto coilResistance = 0.25;
constexpr auto drive = 1.0 + (boostGains[0] - 1.0) * (coilResistance + 1.0);

/** The share of the full boost in decibels at the knob's table rows: 0, 2.5, 4.8, 8.1, 9.7 and 10. */
constexpr double boostTravel[] = { 0.0, 0.25, 0.48, 0.81, 0.97, 1.0 };

// The attenuation alone, for each row of its knob, with the switch at 10 kHz.
constexpr double timeConstants[] = { 5.8186e-05, 7.89793e-05, 0.000128984, 0.000175363, 0.000218177, 0.000255561 };
constexpr double depths[] = { 0.0, 0.122959, 0.296944, 0.487652, 0.693274, 0.900686 };

/** The capacitors for 5, 10 and 20 kHz in relation to the one for 10 kHz. Where the knob is at 0 they have no effect. */
constexpr double capacitors[] = { 1.71, 1.0, 0.4805 };
constexpr double restingTimeConstants[] = { 0.000101193, 5.8186e-05, 3.34e-05 };

/** The capacitor for 10 kHz, in seconds since resistances have no unit; then the potentiometer, and the series resistance. */
constexpr auto capacitance = 1.1509e-4;
constexpr auto attenTrack = 1.173, attenContact = 0.1103;

const struct
{
    Place place;
    Row row;
} measured[] = {
    { { 0, 0, 5, 5, 2 }, { 0.486443, 3.84825, 0.000177316, 0.934941 } },
    { { 1, 1, 5, 5, 0 }, { 0.153012, 50.0828, 0.000478964, 0.882089 } },
    { { 6, 2, 5, 5, 4 }, { 0.557045, 4.07534, 0.000128526, 0.839425 } },
};

Numbers switchesOf (const Place& p)
{
    return { static_cast<double> (p.boostFrequency), static_cast<double> (p.attenFrequency), static_cast<double> (p.bandwidth) };
}

/** The resistance in the boost's branch. */
double findResistance (const Place& place)
{
    return (drive - 1.0) / (boostGains[place.bandwidth] - 1.0) - 1.0;
}

/** Returns the row for a boost of 0, where the bell is flat but still needs a bandwidth to interpolate from. */
Row makeResting (const Place& place)
{
    const auto tau = place.atten == 0 ? restingTimeConstants[place.attenFrequency] : timeConstants[place.atten] * capacitors[place.attenFrequency];
    const auto sharp = 0.05 * coils[0].reactance, medium = 0.648706 * coils[3].reactance; // measured at 3 and 8 kHz
    const auto resistance = sharp + 0.5 * (medium - sharp) * static_cast<double> (place.bandwidth);
    return { resistance / coils[place.boostFrequency].reactance, 1.0, tau, depths[place.atten] };
}

/** Returns the attenuation's time constant with the boost at 10. Many values fit the circuit, each with a matching bell;
    this chooses one that changes little from row to row.
*/
double findTimeConstant (const Place& place)
{
    static const auto correction = [] {
        std::vector<Correction::Point> points;

        for (const auto& [p, row] : measured)
            points.push_back ({ switchesOf (p), { std::log (row[timeConstant] / makeResting (p)[timeConstant]) } });

        return Correction (points, 1.0);
    }();

    return makeResting (place)[timeConstant] * std::exp (correction.at (switchesOf (place))[0] * static_cast<double> (place.atten) / 5.0);
}

/** The level of the circuit at a frequency with the boost at 10. */
double findLevel (const Place& place, double resistance, double f)
{
    const auto& coil = coils[place.boostFrequency];
    const auto wiper = std::min (1.0, std::sqrt (depths[place.atten] * timeConstants[place.atten] / (2.0 * capacitance)));
    const Complex resonator { resistance, coil.reactance * (f / coil.frequency - coil.frequency / f) };
    const Complex capacitor { attenContact, -1.0 / (2.0 * pi * f * capacitance * capacitors[place.attenFrequency]) };
    return toDb (respond ({ 1.0, 0.0, resonator }, { wiper, attenTrack, capacitor }, drive));
}

/** The level of the bell and the shelf. A digital one-pole shelf turns at twice the reciprocal of its time constant. */
double findLevel (const Place& place, const Row& row, double f)
{
    const Bell bell { coils[place.boostFrequency].frequency, row[bandwidth], row[gain] };
    const Complex s { 0.0, pi * f * row[timeConstant] };
    return toDb (bell.at (f) * (1.0 + s * (1.0 - row[depth])) / (1.0 + s));
}

/** The bell and the shelf that come closest to the circuit with the boost at 10. */
Row makeBoosted (const Place& place)
{
    auto start = makeResting (place);
    start[bandwidth] = boostBandwidths[place.bandwidth] * coils[3].reactance / coils[place.boostFrequency].reactance;
    start[gain] = boostGains[place.bandwidth];

    if (place.atten == 0)
        return start;

    start[timeConstant] = findTimeConstant (place);

    // Values between rows are interpolated linearly, so the fit must match the circuit halfway between them too.
    auto before = place;
    before.bandwidth -= std::min<std::size_t> (before.bandwidth, 1);
    const auto rowBefore = place.bandwidth > 0 ? makeBoosted (before) : start;
    const auto resistance = findResistance (place), resistanceBetween = 0.5 * (resistance + findResistance (before));

    const auto toRow = [&start] (const Numbers& p) {
        return Row { start[bandwidth] * std::exp (p[0]), start[gain] * std::exp (p[1]), start[timeConstant], 1.0 - (1.0 - start[depth]) * std::exp (p[2]) };
    };

    return toRow (minimise ([&] (const Numbers& p) {
        const auto row = toRow (p);
        auto rowBetween = row;

        for (std::size_t i = 0; i < row.size(); ++i)
            rowBetween[i] = 0.5 * (row[i] + rowBefore[i]);

        Numbers errors;

        for (int i = 0; i < 100; ++i)
        {
            const auto f = 20.0 * std::pow (2000.0, i / 99.0);
            errors.push_back (findLevel (place, row, f) - findLevel (place, resistance, f));

            if (place.bandwidth > 0)
                errors.push_back (0.7 * (findLevel (place, rowBetween, f) - findLevel (place, resistanceBetween, f)));
        }

        for (const auto change : p)
            errors.push_back (change * 1.5);

        return errors; }, Numbers (3)));
}

/** Returns the logarithms of bandwidth, gain and remaining level, since corrections multiply these. */
Numbers logarithmsOf (const Row& row)
{
    return { std::log (row[bandwidth]), std::log (row[gain]), std::log (1.0 - row[depth]) };
}

Row makeCorrected (const Place& place)
{
    static const auto correction = [] {
        std::vector<Correction::Point> points;

        for (const auto& [p, row] : measured)
        {
            auto missing = logarithmsOf (row);
            const auto model = logarithmsOf (makeBoosted (p));
            std::transform (missing.begin(), missing.end(), model.begin(), missing.begin(), std::minus<>());
            points.push_back ({ switchesOf (p), missing });
        }

        return Correction (points, 1.0);
    }();

    auto row = makeBoosted (place);
    const auto missing = correction.at (switchesOf (place));
    const auto share = static_cast<double> (place.atten) / 5.0;

    row[bandwidth] *= std::exp (share * missing[0]);
    row[gain] *= std::exp (share * missing[1]);
    row[depth] = 1.0 - (1.0 - row[depth]) * std::exp (share * missing[2]);
    return row;
}

}

std::vector<Row> makeRtv2cTable()
{
    std::vector<Row> rows;
    Place p {};

    for (p.boostFrequency = 0; p.boostFrequency < 7; ++p.boostFrequency)
        for (p.attenFrequency = 0; p.attenFrequency < 3; ++p.attenFrequency)
            for (p.boost = 0; p.boost < 6; ++p.boost)
                for (p.atten = 0; p.atten < 6; ++p.atten)
                    for (p.bandwidth = 0; p.bandwidth < 5; ++p.bandwidth)
                    {
                        auto row = makeResting (p);

                        if (const auto travel = boostTravel[p.boost]; travel > 0.0)
                        {
                            const auto full = makeCorrected (p);
                            row[bandwidth] = full[bandwidth];
                            row[gain] = std::pow (full[gain], travel);
                            row[timeConstant] *= std::pow (full[timeConstant] / row[timeConstant], travel);
                            row[depth] = 1.0 - (1.0 - row[depth]) * std::pow ((1.0 - full[depth]) / (1.0 - row[depth]), travel);
                        }

                        rows.push_back (row);
                    }

    return rows;
}

}
