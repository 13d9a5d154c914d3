/*
 * Turns a knob's number into the text for its bubble. The plain style is formatted directly from
 * the caller's decimals and suffix. Any other style is looked up in a table whose row gives the
 * wording, the decimals and an optional conversion. Callers must handle an empty result.
 */
#include "kit/faceplate/controls/KnobValueText.h"

#include "kit/dsp/FaderPosition.h"

namespace Vantor
{

namespace
{

using Style = ValueTextStyle;

// One line of the table. Fields that a row omits keep these defaults: no prefix, no unit, no
// switch to a larger unit, one decimal and no conversion.
struct Row
{
    Style style;
    const char* prefix = "";
    const char* unit = "";
    const char* largeUnit = nullptr; // the unit for values in the thousands
    int numDecimals = 1;
    double (*convert) (double) = nullptr;
};

double toFaderDecibels (double position) { return faderPositionToDecibels (static_cast<float> (position)); }
// A share of 0.25 becomes 25 and is written as "Mix = 25.0 % Wet".
double toPercent (double share) { return 100.0 * share; }

// Rows are found by their style, so their order is free. A new style needs a row here, or
// writeKnobValue returns nothing and CKnobmanSlider falls back to the slider's own text.
constexpr Row rows[] = {
    { .style = Style::faderDecibels, .unit = " dB", .convert = toFaderDecibels },
    { .style = Style::frequency, .unit = " Hz", .largeUnit = " kHz", .numDecimals = 2 },
    { .style = Style::q, .prefix = "Q = " },
    { .style = Style::size, .prefix = "Size = " },
    { .style = Style::damping, .prefix = "Damping = " },
    { .style = Style::width, .prefix = "Width = " },
    { .style = Style::mix, .prefix = "Mix = ", .unit = " % Wet", .convert = toPercent },
    { .style = Style::threshold, .prefix = "Threshold = ", .unit = " dB" },
    { .style = Style::openThreshold, .prefix = "Open Threshold = ", .unit = " dB" },
    { .style = Style::closeThreshold, .prefix = "Close Threshold = ", .unit = " dB" },
    { .style = Style::attack, .prefix = "Attack = ", .unit = " mSec." },
    { .style = Style::release, .prefix = "Release = ", .unit = " mSec.", .largeUnit = " Sec." },
    { .style = Style::ratio, .prefix = "Ratio = ", .unit = " : 1" },
    { .style = Style::inputGain, .prefix = "Input Gain = ", .unit = " dB" },
    { .style = Style::makeupGain, .prefix = "Makeup Gain = ", .unit = " dB" },
    { .style = Style::kneeWidth, .prefix = "Knee Width = " },
    { .style = Style::range, .prefix = "Range = ", .unit = " dB" },
    { .style = Style::decay, .prefix = "Decay = ", .unit = " mSec.", .largeUnit = " Sec." },
    { .style = Style::hold, .prefix = "Hold = ", .unit = " mSec.", .largeUnit = " Sec." },
    { .style = Style::thresholdRange, .prefix = "Thresh Range = ", .unit = " dB" },
};

}

std::optional<juce::String> writeKnobValue (double value, ValueTextStyle style, int numDecimals, const juce::String& suffix)
{
    // Plain has no row, so it must be handled before the search. With no decimals the value is
    // rounded, so 2.6 becomes "3".
    if (style == Style::plain)
        return (numDecimals > 0 ? juce::String (value, numDecimals) : juce::String (juce::roundToInt (value))) + suffix;

    for (const auto& row : rows)
    {
        if (row.style != style)
            continue;

        const auto number = row.convert != nullptr ? row.convert (value) : value;
        // The limit applies to the converted number. A frequency of 1500 becomes "1.50 kHz", and a
        // release of 2500 becomes "Release = 2.5 Sec.". Styles without a large unit keep their
        // usual one at any size.
        const auto isLarge = row.largeUnit != nullptr && number >= 1000.0;
        return row.prefix + juce::String (isLarge ? number / 1000.0 : number, row.numDecimals) + (isLarge ? row.largeUnit : row.unit);
    }

    return {};
}

}
