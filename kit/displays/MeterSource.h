#pragma once

#include "kit/displays/MeterBallistics.h"

namespace Vantor
{

/** What a compressor pushes into the meter behind its needle. */
enum class MeterSource
{
    output, // the output samples
    gainReduction // the gain of each sample in dB
};

/** Any thread: resets the meter and configures it for this source. */
inline void setUpMeter (MeterBallistics& meter, MeterSource source) noexcept
{
    const auto showsOutput = source == MeterSource::output;

    // The reset comes first, so that no reader mistakes a level of the old source for one of the new.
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
