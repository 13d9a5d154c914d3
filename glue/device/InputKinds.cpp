/*
 * Turns codes of the device state into the names shown for them, and tells which input kinds use a
 * preamp.
 */
#include "glue/device/InputKinds.h"

namespace Vantor
{

namespace
{

// In the order of the InputKind codes, by which nameOf picks an entry: instrument is 4 and reads
// names[3].
constexpr const char* inputKindNames[] = { "Mic", "+4 dBu", "-10 dBV", "Instrument", "Internal Mic", "Variable" };

constexpr const char* referenceLevelNames[] = { "-20dBfs", "-19dBfs", "-18dBfs", "-17dBfs", "-16dBfs", "-15dBfs",
                                                "-14dBfs", "-13dBfs", "-12dBfs", "-11dBfs", "-10dBfs" };

/** Codes count from 1. An unknown code is shown as a two-character placeholder. */
template <size_t numNames>
juce::String nameOf (int code, const char* const (&names)[numNames])
{
    return code >= 1 && code <= static_cast<int> (numNames) ? names[code - 1] : "%d";
}

}

juce::String inputKindName (int kind)
{
    return nameOf (kind, inputKindNames);
}

bool isPreampInputKind (int kind) noexcept
{
    // Both line levels and the variable kind give false, as does an unknown code such as 0.
    return kind == InputKind::mic || kind == InputKind::instrument || kind == InputKind::internalMic;
}

juce::String referenceLevelName (int code)
{
    return nameOf (code, referenceLevelNames);
}

}
