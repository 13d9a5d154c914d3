#pragma once

#include <array>
#include <atomic>
#include <cstddef>

namespace Vantor
{

/** What a style makes of the compressor's controls. A window applies it when the style is changed. */
struct StyleSettings
{
    struct Limits
    {
        float minimum, maximum;
    };

    Limits thresholdDb, ratio;

    Limits attackMs;
    bool isAttackLocked; // its control is hidden, and the time is the style's
    float initialAttackMs;

    Limits releaseMs;
    bool isReleaseLocked;
    float initialReleaseMs;

    bool limitsReleaseSlope;
    float maximumReleaseSlope;

    Limits holdMs;

    /** Where the limits differ, the hold grows with the release time: from its maximum on, by as much as they differ. */
    constexpr float getHoldMs (float release) const noexcept
    {
        if (holdMs.minimum == holdMs.maximum)
            return holdMs.maximum;

        const auto proportion = (release - releaseMs.minimum) / (releaseMs.maximum - releaseMs.minimum);
        return proportion * (holdMs.maximum - holdMs.minimum) + holdMs.maximum;
    }
};

constexpr int numStyles = 3;

/** In the order of the style parameter's choices. */
inline constexpr std::array<StyleSettings, numStyles> styleSettings { {
    { { -50.0f, 0.0f }, { 1.0f, 30.0f }, { 0.1f, 107.0f }, false, 10.0f, { 22.0f, 1100.0f }, false, 100.0f, false, 0.0f, { 0.0f, 0.0f } },
    { { -50.0f, 0.0f }, { 1.0f, 30.0f }, { 0.0f, 200.0f }, true, 11.4f, { 0.0f, 5000.0f }, true, 3.4f, true, 0.602f, { 0.0f, 0.0f } },
    { { -50.0f, 0.0f }, { 1.0f, 30.0f }, { 0.1f, 150.0f }, false, 10.0f, { 700.0f, 3000.0f }, false, 700.0f, false, 0.0f, { 50.0f, 100.0f } },
} };

/** The times that were last set in each style, which it gets back when it is chosen again. Any thread. */
class StyleTimes
{
public:
    struct Times
    {
        std::atomic<float> attackMs, releaseMs;
    };

    StyleTimes()
    {
        for (std::size_t i = 0; i < times.size(); ++i)
        {
            times[i].attackMs = styleSettings[i].initialAttackMs;
            times[i].releaseMs = styleSettings[i].initialReleaseMs;
        }
    }

    Times& operator[] (int style) noexcept { return times[static_cast<std::size_t> (style)]; }

private:
    std::array<Times, numStyles> times;
};

}
