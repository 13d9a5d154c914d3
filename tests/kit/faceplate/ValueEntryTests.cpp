/*
 * Checks both directions of typing a value: the short text offered for editing, and the number
 * read from what was typed.
 */
#include "kit/faceplate/controls/ValueEntry.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (ValueEntry, offersAValueInFewCharacters)
{
    struct Row
    {
        double value;
        int numDecimals = 2;
        const char* suffix;
        const char* text;
    };

    // Hertz lose needless zeros and change to kHz, while decibels keep their decimals. Rounding
    // comes before the sign, so -0.001 shows no minus.
    constexpr Row rows[] = {
        { .value = 4000.0, .suffix = " Hz", .text = "4 kHz" },
        { .value = 250.0, .suffix = " Hz", .text = "250 Hz" },
        { .value = 12.5, .suffix = " Hz", .text = "12.5 Hz" },
        { .value = 99.999, .suffix = " Hz", .text = "100 Hz" },
        { .value = -0.001, .suffix = " dB", .text = "0.00 dB" },
        { .value = 100.0, .numDecimals = 0, .suffix = " %", .text = "100 %" },
    };

    for (const auto& row : rows)
        EXPECT_EQ (writeEntryText (row.value, row.numDecimals, row.suffix), row.text);
}

TEST (ValueEntry, readsWhatIsTyped)
{
    // A k multiplies by 1000 and may stand for the decimal point: 2k5 is 2.5 times 1000. Signs
    // without digits read as 0.
    const std::pair<const char*, double> rows[] = {
        { "1.5k", 1500.0 },
        { "4K", 4000.0 },
        { "2k5", 2500.0 },
        { "1.5 kHz", 1500.0 },
        { "-3.50 dB", -3.5 },
        { "+-", 0.0 },
    };

    for (const auto& [text, value] : rows)
        EXPECT_DOUBLE_EQ (readEntryText (text), value) << text;
}

}
