#pragma once

#include <array>

namespace Vantor
{

/** The ranges and defaults that a style gives the compressor's controls. A window applies them when the style changes. */
struct StyleSettings
{
    struct Limits
    {
        float minimum, maximum;
    };

    struct Time
    {
        Limits limitsMs;
        float initialMs;
        bool isLocked = false; // the control is hidden, and the style fixes the time
    };

    const char* name;
    Limits thresholdDb { -50.0f, 0.0f }, ratio { 1.0f, 30.0f };
    Time attack, release;

    bool limitsReleaseSlope = false;
    float maximumReleaseSlope = 0.0f;

    Limits holdMs { 0.0f, 0.0f }; // at the shortest and at the longest release time

    constexpr float getHoldMs (float releaseMs) const noexcept
    {
        const auto& limits = release.limitsMs;
        const auto proportion = (releaseMs - limits.minimum) / (limits.maximum - limits.minimum);
        return proportion * (holdMs.maximum - holdMs.minimum) + holdMs.minimum;
    }
};

/** The styles are in the order of the style parameter's choices. */
using Styles = std::array<StyleSettings, 3>;

inline constexpr Styles styleSettings { {
    { .name = "Punch",
      .attack = { .limitsMs = { 0.1f, 107.0f }, .initialMs = 10.0f },
      .release = { .limitsMs = { 22.0f, 1100.0f }, .initialMs = 100.0f } },
    { .name = "Easy",
      .attack = { .limitsMs = { 0.0f, 200.0f }, .initialMs = 11.4f, .isLocked = true },
      .release = { .limitsMs = { 0.0f, 5000.0f }, .initialMs = 3.4f, .isLocked = true },
      .limitsReleaseSlope = true,
      .maximumReleaseSlope = 0.602f },
    { .name = "Leveler",
      .attack = { .limitsMs = { 0.1f, 150.0f }, .initialMs = 10.0f },
      .release = { .limitsMs = { 700.0f, 3000.0f }, .initialMs = 700.0f },
      .holdMs = { 100.0f, 150.0f } },
} };

}
