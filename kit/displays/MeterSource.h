#pragma once

#include "kit/displays/MeterBallistics.h"

namespace Vantor
{

/** What a compressor pushes into the meter behind its needle. */
enum class MeterSource
{
    output, // samples
    gainReduction // for each sample its gain in dB
};

/** Any thread: makes the meter follow this source, beginning at its floor. */
inline void setUpMeter (MeterBallistics& meter, MeterSource source) noexcept
{
    const auto showsOutput = source == MeterSource::output;

    // First, so that no reader takes a level of the old source for one of the new.
    meter.reset();
    meter.setLinear (! showsOutput);
    meter.setMode (showsOutput ? MeterMode::peak : MeterMode::lastSample);
    meter.setTimeConstant (showsOutput ? 12.0f : -1.0f);
    meter.setPeakHold (0.0f);
    meter.setPeakHoldEnabled (showsOutput);
}

/** Any thread. */
inline MeterSource getMeterSource (const MeterBallistics& meter) noexcept
{
    return meter.isLinear() ? MeterSource::gainReduction : MeterSource::output;
}

}
