#pragma once

#include <juce_core/juce_core.h>

#include <optional>

namespace Vantor::Mirel
{

/** The characters that the user can type for a level that may be negative. */
inline constexpr auto signedNumberCharacters = "-.0123456789";

/** Returns the number that the user typed. Unless the whole text is a number there is none: a guess could be very loud. */
std::optional<double> readTypedNumber (const juce::String&);

/** Formats a number with exactly one decimal place, and never as "-0.0". */
juce::String formatTenths (double);

}
