#include "kit/tube/tables/Kln4Circuit.h"

#include "kit/tube/tables/Correction.h"
#include "kit/tube/tables/PassiveCircuit.h"

#include <cmath>

namespace Vantor::Tables
{

namespace
{

// The measured bell for each switch position, with its knob at 10 and the other band off.
constexpr Bell boosts[] = {
    { 209.41, 1.0133, 3.80635 }, // 200 Hz
    { 298.8, 0.9325, 3.807 },
    { 500.0, 0.705, 3.807 },
    { 700.86, 0.582707, 3.80798 },
    { 999.3, 0.8257, 3.807 }, // 1 kHz
};

constexpr Bell cuts[] = {
    { 209.359, 2.159, 0.2988 }, // 200 Hz
    { 306.5, 2.09, 0.2995 },
    { 515.5, 2.0, 0.301 },
    { 721.797, 1.93163, 0.301712 },
    { 1086.0, 1.56, 0.223 }, // 1 kHz: the best coil, and the deepest cut
    { 1581.5, 1.958, 0.29478 },
    { 2086.0, 1.624, 0.29 },
    { 3084.0, 1.248, 0.284 },
    { 4072.0, 1.037, 0.28 },
    { 5055.0, 0.9, 0.279 },
    { 7000.0, 0.736, 0.27784 }, // 7 kHz
};

constexpr auto drive = 8.81;

/** A coil and a capacitor in series: the coil's resistance, and its reactance at the resonance. */
struct Resonator
{
    double frequency, resistance, reactance;

    Complex at (double f) const { return { resistance, reactance * (f / frequency - frequency / f) }; }
};

Resonator findBoostResonator (const Bell& alone)
{
    const auto whole = (drive - 1.0) / (alone.gain - 1.0); // includes the output's own resistance
    return { alone.frequency, whole - 1.0, whole / alone.bandwidth };
}

Resonator findCutResonator (const Bell& alone)
{
    const auto whole = 1.0 / (1.0 - alone.gain);
    return { alone.frequency, whole - 1.0, whole / alone.bandwidth };
}

/** With the boost at 0 the bell is flat; these are its frequency and bandwidth as the boost approaches 0. */
constexpr double restingFrequency[] = { 208.0, 300.0, 500.0, 700.0, 1000.0 };
constexpr double restingBandwidth[] = { 0.441, 0.345, 0.301, 0.276, 0.251 };

/** The wipers at the rows' knob positions: 0, 3, 5, 7, 9 and 10. Each knob moves the level evenly in decibels. */
constexpr double boostWiper[] = { 0.0, 0.0824, 0.2116, 0.4406, 0.7945, 1.0 };
constexpr double cutWiper[] = { 0.0, 0.6841, 0.8342, 0.9223, 0.9790, 1.0 };
constexpr auto boostTrack = 2.0, cutTrack = 3.0;

enum Value
{
    f1,
    b1,
    g1,
    f2,
    b2,
    g2
};

using Row = std::array<double, 6>;
using Place = std::array<std::size_t, 4>; // low frequency, low boost, mid frequency, mid cut

/** Returns the two bells as they would be without loading each other. */
Row makeSeparate (const Place& place)
{
    const auto boost = boostWiper[place[1]], cut = cutWiper[place[3]];
    const auto coil = findBoostResonator (boosts[place[0]]), cutCoil = findCutResonator (cuts[place[2]]);

    const auto resistance = coil.resistance + boost * boost + boost * (1.0 - boost) * boostTrack;
    const auto cutResistance = cutCoil.resistance + cut * cut + cut * (1.0 - cut) * cutTrack;

    Row row { coil.frequency, resistance / coil.reactance, 1.0 + boost * (drive - boost) / resistance,
              cutCoil.frequency, cutResistance / cutCoil.reactance, 1.0 - cut * cut / cutResistance };

    if (boost == 0.0)
    {
        row[f1] = restingFrequency[place[0]];
        row[b1] = restingBandwidth[place[0]];
    }

    if (cut == 0.0)
        row[b2] = cuts[place[2]].bandwidth;

    return row;
}

/** Fits two bells to the circuit's response. Where several fits are equally good, it prefers the one nearest to the
    separate bells.
*/
Row makeTogether (const Place& place)
{
    const auto start = makeSeparate (place);
    const auto boostCoil = findBoostResonator (boosts[place[0]]), cutCoil = findCutResonator (cuts[place[2]]);
    Numbers frequencies, levels;

    for (int i = 0; i < 120; ++i)
    {
        const auto f = 30.0 * std::pow (1000.0, i / 119.0);
        frequencies.push_back (f);
        levels.push_back (toDb (respond ({ boostWiper[place[1]], boostTrack, boostCoil.at (f) }, { cutWiper[place[3]], cutTrack, cutCoil.at (f) }, drive)));
    }

    const auto toRow = [&start] (const Numbers& changes) {
        auto row = start;

        for (std::size_t i = 0; i < row.size(); ++i)
            row[i] *= std::exp (changes[i]);

        return row;
    };

    const auto changes = minimise ([&] (const Numbers& p) {
        const auto row = toRow (p);
        const Bell boost { row[f1], row[b1], row[g1] }, cut { row[f2], row[b2], row[g2] };
        Numbers errors;

        for (std::size_t i = 0; i < frequencies.size(); ++i)
            errors.push_back (toDb (boost.at (frequencies[i]) * cut.at (frequencies[i])) - levels[i]);

        for (std::size_t i = 0; i < row.size(); ++i)
            errors.push_back (p[i] * (i == f1 || i == f2 ? 2.2 : 0.8));

        return errors; }, Numbers (6));

    return toRow (changes);
}

const struct
{
    Place place;
    Row row;
} measured[] = {
    { { 0, 5, 0, 5 }, { 207.71, 0.92479, 4.1211, 203.9, 2.4301, 0.36909 } },
    { { 4, 5, 5, 5 }, { 1072.92, 0.579622, 5.76504, 1578.06, 2.36453, 0.244544 } },
    { { 1, 5, 4, 5 }, { 330.126, 0.948401, 4.11199, 1091.36, 1.71479, 0.167446 } },
    { { 4, 5, 10, 5 }, { 1013.75, 0.83985, 3.81771, 7051.86, 0.69621, 0.25388 } },
};

Correction makeCorrection()
{
    std::vector<Correction::Point> points;

    for (const auto& [place, row] : measured)
    {
        const auto model = makeTogether (place);
        auto& point = points.emplace_back (Correction::Point { { static_cast<double> (place[0]), static_cast<double> (place[2]) }, {} });

        for (std::size_t i = 0; i < row.size(); ++i)
            point.missing.push_back (std::log (row[i] / model[i]));
    }

    return { points, 2.0 };
}

}

std::vector<Row> makeKln4Table()
{
    const auto correction = makeCorrection();
    std::vector<Row> rows;

    for (std::size_t lowFrequency = 0; lowFrequency < 5; ++lowFrequency)
        for (std::size_t lowBoost = 0; lowBoost < 6; ++lowBoost)
            for (std::size_t midFrequency = 0; midFrequency < 11; ++midFrequency)
                for (std::size_t midCut = 0; midCut < 6; ++midCut)
                {
                    const Place place { lowFrequency, lowBoost, midFrequency, midCut };

                    if (lowBoost == 0 || midCut == 0)
                    {
                        rows.push_back (makeSeparate (place));
                        continue;
                    }

                    auto row = makeTogether (place);
                    const auto missing = correction.at ({ static_cast<double> (lowFrequency), static_cast<double> (midFrequency) });
                    const auto share = static_cast<double> (lowBoost * midCut) / 25.0; // the bands only interact when both are active

                    for (std::size_t i = 0; i < row.size(); ++i)
                        row[i] *= std::exp (share * missing[i]);

                    rows.push_back (row);
                }

    return rows;
}

}
