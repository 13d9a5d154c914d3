/*
 * Remembers times for each style and writes the chosen style's set to the parameters. Locked times
 * keep their initial values when a loaded state is adopted.
 */
#include "effects/compressor/view/StyleTimes.h"

namespace Vantor
{

StyleTimes::StyleTimes (const Styles& stylesToUse)
    : styles (stylesToUse)
{
    for (std::size_t i = 0; i < times.size(); ++i)
    {
        times[i].attackMs = styles[i].attack.initialMs;
        times[i].releaseMs = styles[i].release.initialMs;
    }
}

void StyleTimes::adopt (int style, float attackMs, float releaseMs) noexcept
{
    const auto& settings = styles[static_cast<std::size_t> (style)];

    if (! settings.attack.isLocked)
        (*this)[style].attackMs = attackMs;

    if (! settings.release.isLocked)
        (*this)[style].releaseMs = releaseMs;
}

void StyleTimes::applyStyle (int style, const Parameters& parameters)
{
    const auto& settings = styles[static_cast<std::size_t> (style)];
    // Read once, so the release and the hold derived from it agree even if another thread stores a
    // new time meanwhile.
    const auto releaseMs = (*this)[style].releaseMs.load();

    const auto set = [&parameters] (BindableParameter& parameter, float value) {
        if (parameters.setsAsGestures && parameter.getValue() != value)
            parameter.setValueAsGesture (value);
        else
            parameter.setValue (value);
    };

    set (parameters.attack, (*this)[style].attackMs);
    set (parameters.release, releaseMs);
    set (parameters.limitsReleaseSlope, settings.limitsReleaseSlope ? 1.0f : 0.0f);

    // Otherwise the parameter keeps its last value.
    if (settings.limitsReleaseSlope)
        set (parameters.maximumReleaseSlope, settings.maximumReleaseSlope);

    // Leveler with a release of 1850 ms is halfway from 700 to 3000, which gives a hold of 125 ms.
    set (parameters.releaseHold, settings.getHoldMs (releaseMs));
}

}
