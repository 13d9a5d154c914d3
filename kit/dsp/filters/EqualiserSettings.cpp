/*
 * Decides which filter a band really is and turns its values into design settings. Solo acts in
 * two places: unselected bands become pass-through, and the selected one may change its type.
 */
#include "kit/dsp/filters/EqualiserSettings.h"

#include <cstddef>

namespace Vantor
{

BiquadType getFilterKind (BiquadType firstType, bool hasOtherType, bool isSolo) noexcept
{
    auto type = firstType;

    if (hasOtherType && (firstType == BiquadType::lowShelf || firstType == BiquadType::highShelf))
        type = BiquadType::peak;
    else if (hasOtherType && firstType == BiquadType::peak)
        type = BiquadType::notch;

    // The test uses the switched type: a shelf turned into a peak becomes a band-pass too, while a
    // plain shelf stays a shelf.
    return isSolo && (type == BiquadType::peak || type == BiquadType::notch) ? BiquadType::bandPass : type;
}

FilterSettings EqualiserSettings::getFilterSettings (int band, double sampleRate) const noexcept
{
    if (band < 0 || band >= maxBands || (isSolo && band != selectedBand))
        return {};

    const auto& values = bands[static_cast<std::size_t> (band)];
    const auto type = values.isOn ? getFilterKind (values.firstType, values.hasOtherType, isSolo) : BiquadType::off;
    return filterSettingsFor (type, sampleRate, values.frequencyHz, values.gainDb, values.q);
}

}
