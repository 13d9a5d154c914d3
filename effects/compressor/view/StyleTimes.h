#pragma once

#include "effects/compressor/view/StyleSettings.h"
#include "kit/parameters/BindableParameter.h"

#include <atomic>
#include <cstddef>

namespace Vantor
{

/** The attack and release times last used in each style, which are restored when it is chosen again. They are not saved. */
class StyleTimes
{
public:
    struct Times
    {
        std::atomic<float> attackMs, releaseMs;
    };

    /** The parameters that a style sets. */
    struct Parameters
    {
        BindableParameter& attack;
        BindableParameter& release;
        BindableParameter& limitsReleaseSlope;
        BindableParameter& maximumReleaseSlope;
        BindableParameter& releaseHold;
        bool setsAsGestures = false; // each changed value is sent as a gesture of its own
    };

    explicit StyleTimes (const Styles& = styleSettings);

    /** Any thread. The owner stores a time here when it changes, but not while a state is loading: a state sets the
        times before the style, so they would be stored under the old style.
    */
    Times& operator[] (int style) noexcept { return times[static_cast<std::size_t> (style)]; }

    /** Any thread: stores the times of a state that was just loaded under its style, unless the style locks them. */
    void adopt (int style, float attackMs, float releaseMs) noexcept;

    /** Message thread: sets the parameters after the user or automation has chosen this style. */
    void applyStyle (int style, const Parameters&);

private:
    const Styles styles;
    std::array<Times, std::tuple_size_v<Styles>> times;
};

}
