#pragma once

#include <juce_core/juce_core.h>

#include <optional>

namespace Vantor::Mirel
{

/** What can be typed into the boxes of levels that may be negative. */
inline constexpr auto signedNumberCharacters = "-.0123456789";

/** The number that somebody has typed. Nothing unless the whole text is one, for a guess could be very loud. */
std::optional<double> readTypedNumber (const juce::String&);

/** With exactly one decimal place, and no sign before a zero. */
juce::String formatTenths (double);

}
