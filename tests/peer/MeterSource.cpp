/*
 * Makes up meter readings and sends them on a timer. Each tick first moves the simulated inputs
 * on, if they run, then builds a full set of readings for each interface in the peer's state and
 * hands it to the peer. The interfaces share the same simulated inputs, so they move together.
 */
#include "tests/peer/MeterSource.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"

#include <algorithm>

namespace Vantor::Test
{

namespace
{

constexpr int rateHz = 30;
constexpr size_t numMeters = 72, firstInputMeter = 14;
constexpr float silenceDb = -120.0f;

MeterReading steady (float readingDb)
{
    return { .peakDb = readingDb, .levelDb = readingDb };
}

}

void MeterSource::letLevelsRun()
{
    levelsRun = true;
    startTimerHz (rateHz);
}

void MeterSource::hold (int meter, float readingDb)
{
    if (juce::isPositiveAndBelow (meter, numMeters))
        held[static_cast<size_t> (meter)] = readingDb;

    startTimerHz (rateHz);
}

void MeterSource::stop()
{
    stopTimer();
    held.clear();
    levelsRun = false;
}

void MeterSource::timerCallback()
{
    if (levelsRun)
        playInputs();

    for (const auto& device : peer.getState().getChildWithName (Id::dev))
        peer.sendMeterData (device.getType(), readMeters (GlueTree::getModel (device)));
}

void MeterSource::playInputs()
{
    const MeterLogic::Frame frame (ballistics);
    ++numTicks;

    for (size_t i = 0; i < numInputs; ++i)
    {
        // Input 0 has a beat on each 15th tick, which is twice a second, and input 9 on each 33rd.
        // A beat lies between -14 and 1 dB, so that some pass 0 dB and count as overs; other ticks
        // stay between -40 and -25 dB.
        const auto isBeat = numTicks % (15 + 2 * i) == 0;
        const auto levelDb = (isBeat ? -14.0f : -40.0f) + 15.0f * random.nextFloat();
        ballistics.update (inputs[i], levelDb > 0.0f, std::min (levelDb, 0.0f));
    }
}

std::vector<MeterReading> MeterSource::readMeters (int model) const
{
    std::vector<MeterReading> readings (numMeters, steady (silenceDb));
    const auto firstReductionMeter = static_cast<size_t> (InterfaceTraits::find (model).reductionMeterOffset + 1);

    for (size_t i = 0; i < numInputs; ++i)
    {
        // A level of 0 dB gives 8 dB of reduction, and from -16 dB down there is none.
        const auto reductionDb = std::max (0.0f, inputs[i].levelDb + 16.0f) / 2.0f;
        readings[firstReductionMeter + i] = steady (levelsRun ? reductionDb : 0.0f);
    }

    // The inputs come second: on the small interfaces the last reduction meters would overwrite the first of them.
    for (size_t i = 0; i < numInputs; ++i)
    {
        const MeterReading reading { .clip = inputs[i].clip, .peakDb = inputs[i].peakDb, .levelDb = inputs[i].levelDb };
        readings[firstInputMeter + i] = levelsRun ? reading : steady (silenceDb);
    }

    // Held meters come last, so that they win over the moving ones. hold() has let in no index
    // past the end.
    for (const auto& [meter, readingDb] : held)
        readings[meter] = steady (readingDb);

    return readings;
}

}
