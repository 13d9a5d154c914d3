/*
 * Writes the value of a centred knob as plain text, decibels or semitones, using the formatter
 * that the other knobs share.
 */
#include "kit/faceplate/controls/CCenterKnobmanSlider.h"

namespace Vantor
{

juce::String CCenterKnobmanSlider::getTextFromValue (double value)
{
    const auto shown = valueIsProportion ? displayRange.convertFrom0to1 (value) : value;

    const auto write = [] (double number, int numDecimals, const juce::String& unit) {
        return writeKnobValue (number, ValueTextStyle::plain, numDecimals, unit).value_or ("");
    };

    switch (centredTextStyle)
    {
        case Style::plain:
            return write (shown, getNumDecimalPlacesToDisplay(), getTextValueSuffix());

        case Style::decibels:
            // A value of 50 gives 0 dB and 100 gives 6 dB. A proportion has already been mapped by
            // displayRange, so it is taken as decibels unchanged.
            return write (valueIsProportion ? shown : (12.0 * shown - 600.0) / 100.0, 2, " dB");

        case Style::semitones:
            // A value of 75 gives (1800 - 1200) / 100 = 6 semitones.
            return write ((24.0 * shown - 1200.0) / 100.0, getNumDecimalPlacesToDisplay(), " semitones");
    }

    // The base class maps proportions itself, so it gets the original value, not shown.
    return CKnobmanSlider::getTextFromValue (value);
}

}
