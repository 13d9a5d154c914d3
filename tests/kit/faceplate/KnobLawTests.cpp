/*
 * Checks how a knob's value becomes a picture frame, how a click on a ring becomes a knob
 * position, and how a value becomes text. The frame, the ring and the text styles are tested
 * through table rows or direct calls that need no window. Only the centred knob is built as a real
 * control, since its text depends on settings that it stores.
 */
#include "kit/faceplate/Dial.h"
#include "kit/faceplate/controls/CCenterKnobmanSlider.h"
#include "kit/faceplate/controls/KnobValueText.h"
#include "kit/faceplate/controls/RingClick.h"
#include "kit/widgets/KitArtwork.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (KnobFrames, theFirstShowsLongerAndTheLastOnlyAtTheEnd)
{
    // With 102 frames there are 101 steps, and 0.01 of them is 1.01, yet frame 0 must still show.
    // Only 1.0 itself is tested for the last frame, 101.
    EXPECT_EQ (chooseKnobFrame (102, 0.0f), 0);
    EXPECT_EQ (chooseKnobFrame (102, 0.01f), 0);
    EXPECT_EQ (chooseKnobFrame (102, 0.5f), 50);
    EXPECT_EQ (chooseKnobFrame (102, 1.0f), 101);
    EXPECT_EQ (chooseKnobFrame (181, 0.5f), 90);
}

TEST (RingClick, turnsAPlaceIntoAPosition)
{
    // Stands for a click that gives no position. Real positions run from 0 to 1, so -1 cannot be
    // mistaken for one.
    constexpr auto nothing = -1.0;

    struct Row
    {
        const char* what;
        juce::Point<int> fromCentre;
        double position;
    };

    // Points are offsets from the centre with y downwards, and angles run clockwise from the
    // bottom. Straight up is 180 degrees, less the 25 of the start gap, over the 310 that remain:
    // 0.5. Clicks in a gap go to the nearer end, and so do those 1.9 % from it, while 3.1 % is
    // left as it is.
    const Row rows[] = {
        { "straight up", { 0, -45 }, 0.5 },
        { "to the right: 245 of 310 degrees", { 45, 0 }, 245.0 / 310.0 },
        { "right of the bottom", { 2, 45 }, 1.0 },
        { "left of the bottom", { -2, 45 }, 0.0 },
        { "just past the end", { 18, 41 }, 1.0 },
        { "just before the start", { -18, 41 }, 0.0 },
        { "1.9 % within the end", { 24, 40 }, 1.0 },
        { "1.9 % after the start", { -24, 40 }, 0.0 },
        { "3.1 % within the end", { 27, 39 }, 0.9687253 },
        { "the inner edge", { 4, -38 }, nothing },
        { "just within the inner edge", { 0, -39 }, 0.5 },
        { "just within the outer edge", { 0, -54 }, 0.5 },
        { "the outer edge", { 0, -55 }, nothing },
    };

    constexpr RingClick ring { .startGap = 25.0f, .endGap = 25.0f, .innerRadius = 38.0f, .outerRadius = 55.0f };

    for (const auto& row : rows)
        EXPECT_NEAR (ring.getPosition (row.fromCentre).value_or (nothing), row.position, 1.0e-6) << row.what;
}

TEST (KnobValueText, isWrittenInItsStyle)
{
    using Style = ValueTextStyle;

    struct Row
    {
        Style style;
        double value;
        const char* text;
    };

    // All rows are written with 0 decimals and the suffix " %", but only the plain style follows
    // that number of decimals: 49.6 becomes 50. Style 21 gives no text at all, which the loop
    // turns into "none".
    constexpr Row rows[] = {
        { Style::plain, 49.6, "50 %" },
        { Style::faderDecibels, 0.0, "-200.0 dB" },
        { Style::faderDecibels, 100.0, "10.0 dB" },
        { Style::frequency, 999.99, "999.99 Hz" },
        { Style::frequency, 1000.0, "1.00 kHz" },
        { Style::q, 1.0, "Q = 1.0" },
        { Style::mix, 0.5, "Mix = 50.0 % Wet" },
        { Style::attack, 1500.0, "Attack = 1500.0 mSec." },
        { Style::release, 1500.0, "Release = 1.5 Sec." },
        { Style { 20 }, 6.0, "Thresh Range = 6.0 dB" },
        { Style { 21 }, 6.0, "none" },
    };

    for (const auto& row : rows)
        EXPECT_EQ (writeKnobValue (row.value, row.style, 0, " %").value_or ("none"), row.text);
}

TEST (KnobValueText, countsFromTheMiddleOfACentredKnob)
{
    CCenterKnobmanSlider knob ({ kitArtwork(), "none" });
    knob.setNumDecimalPlacesToDisplay (1);
    // The middle, 50, counts as zero, and the 50 units above it span 12 semitones.
    EXPECT_EQ (knob.getTextFromValue (50.0), "0.0 semitones");
    EXPECT_EQ (knob.getTextFromValue (100.0), "12.0 semitones");

    knob.centredTextStyle = CCenterKnobmanSlider::Style::decibels;
    // 25 units above the middle make 3 dB. Two decimals are written here, although one was set.
    EXPECT_EQ (knob.getTextFromValue (75.0), "3.00 dB");
}

}
