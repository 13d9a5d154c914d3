/*
 * Turns raw readings into falling bars, held peaks and clip marks: beginFrame fixes one time and
 * one fall distance, and each update in that frame applies both to the state passed in.
 */
#include "glue/device/MeterLogic.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr double fallDbPerSecond = 20.0;
constexpr std::chrono::seconds holdTime { 2 };

}

void MeterLogic::beginFrame (Clock::time_point time) noexcept
{
    now = std::max (time, frameStart); // or the levels would rise by themselves
    // 50 ms since the last frame give a fall of 1 dB.
    fallDb = static_cast<float> (std::chrono::duration<double> (now - frameStart).count() * fallDbPerSecond);
}

bool MeterLogic::update (State& state, bool over, float readingDb) const noexcept
{
    if (over)
    {
        state.clip = true;
        state.clipTime = now;
    }
    else if (clipHoldMode == Hold::off || (clipHoldMode == Hold::twoSeconds && now - state.clipTime >= holdTime))
    {
        state.clip = false;
    }

    state.levelDb = std::max (state.levelDb - fallDb, readingDb);

    if (peakHoldMode == Hold::off || state.levelDb >= state.peakDb)
    {
        state.peakDb = state.levelDb;
        state.peakTime = now;
    }
    else if (peakHoldMode == Hold::twoSeconds && now - state.peakTime >= holdTime)
    {
        // peakTime stays as it is, so the peak keeps falling in later frames until the level meets
        // it and restarts the hold.
        state.peakDb = std::max (state.peakDb - fallDb, state.levelDb);
    }

    return readingDb > presenceThresholdDb;
}

MeterLogic::Reading MeterLogic::convertMeterWord (std::int16_t word) const noexcept
{
    // Word 0x2000 gives about -6 dB, and 0 gives minus infinity.
    const auto level = static_cast<float> (word & 0x7fff);
    return { 20.0f * std::log10 (level / 16384.0f), word < 0 };
}

}
