#pragma once

#include "effects/compressor/view/StyleSettings.h"
#include "kit/parameters/BindableParameter.h"

#include <atomic>
#include <cstddef>

namespace Vantor
{

/** The times that were last set in each style, which it gets back when it is chosen again. They are not saved. */
class StyleTimes
{
public:
    struct Times
    {
        std::atomic<float> attackMs, releaseMs;
    };

    /** What a style sets. */
    struct Parameters
    {
        BindableParameter& attack;
        BindableParameter& release;
        BindableParameter& limitsReleaseSlope;
        BindableParameter& maximumReleaseSlope;
        BindableParameter& releaseHold;
        bool setsAsGestures = false; // each value that changes
    };

    explicit StyleTimes (const Styles& = styleSettings);

    /** Any thread. Its owner writes a time here when it changes, but not while a state is loaded: a state brings the
        times before the style, and they would be taken for those of the old one.
    */
    Times& operator[] (int style) noexcept { return times[static_cast<std::size_t> (style)]; }

    /** Any thread: after a state was loaded its times are those of its style, unless the style hides them. */
    void adopt (int style, float attackMs, float releaseMs) noexcept;

    /** Message thread: a person or automation has chosen this style. */
    void applyStyle (int style, const Parameters&);

private:
    const Styles styles;
    std::array<Times, std::tuple_size_v<Styles>> times;
};

}
