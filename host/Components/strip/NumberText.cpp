/*
 * Reads typed numbers strictly and prints numbers to one decimal place.
 */
#include "host/Components/strip/NumberText.h"

#include <cmath>

namespace Vantor::Mirel
{

std::optional<double> readTypedNumber (const juce::String& text)
{
    const auto magnitude = text.substring (text.startsWithChar ('-') ? 1 : 0);
    // One leading minus and one point are allowed: "-.5" passes, while "-", "1.2.3" and "1e3"
    // fail.
    const auto digits = magnitude.replaceFirstOccurrenceOf (".", "");

    if (digits.isEmpty() || ! digits.containsOnly ("0123456789"))
        return {};

    return text.getDoubleValue();
}

juce::String formatTenths (double number)
{
    // Otherwise -0.04 would round to "-0.0".
    return { std::abs (number) < 0.05 ? 0.0 : number, 1 };
}

}
