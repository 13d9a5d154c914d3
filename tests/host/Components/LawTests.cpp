/*
 * Checks the plain rules behind the strip controls: the law between fader position and level, the
 * reading of typed numbers, the filters of the two number boxes, and the menu and plug rules of
 * the analog levels. Filters are tried through type(), which feeds a real text editor one key at a
 * time. The rest are direct calls, mostly driven by tables of input and expected result.
 */
#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/input/AnalogLevels.h"
#include "host/Components/input/GainBoxInputFilter.h"
#include "host/Components/strip/FaderScale.h"
#include "host/Components/strip/NumberText.h"
#include "host/Components/strip/VolumeBoxInputFilter.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Mirel::Test
{

namespace
{

constexpr auto infinity = std::numeric_limits<double>::infinity();
constexpr auto notANumber = std::numeric_limits<double>::quiet_NaN();

/** What a box holds after these keystrokes. It opens with its old text selected. */
juce::String type (juce::TextEditor::InputFilter&& filter, const juce::String& keys)
{
    juce::TextEditor editor;
    editor.setText ("-12.0");
    editor.selectAll();
    // With false the editor does not take ownership. The filter is usually a temporary of the
    // caller, which lives until the call to type() is over.
    editor.setInputFilter (&filter, false);

    // One character per insertion, so that the filter judges each key against the text left by
    // those before. The first one replaces the selected "-12.0".
    for (int i = 0; i < keys.length(); ++i)
        editor.insertTextAtCaret (keys.substring (i, i + 1));

    return editor.getText();
}

}

TEST (FaderScale, placesLevelsBetweenItsMarksAndHoldsAtItsEnds)
{
    // Both ends hold: NaN and levels below -60 land at the bottom, infinity at the top with its
    // text cut to 6.0. The text is "-∞" from -60.0 downwards, while -59.9 still has a number.
    // -0.001 must not print as "-0.0".
    const struct
    {
        double volumeDb, position;
        const char* text;
    } rows[] = {
        { .volumeDb = 0.0, .position = 0.7453, .text = "0.0" },
        { .volumeDb = -0.001, .position = 0.7453, .text = "0.0" },
        { .volumeDb = -25.5, .position = 0.1648, .text = "-25.5" },
        { .volumeDb = -59.9, .position = 0.0003, .text = "-59.9" },
        { .volumeDb = -60.0, .position = 0.0, .text = "-∞" },
        { .volumeDb = -60.9, .position = 0.0, .text = "-∞" },
        { .volumeDb = notANumber, .position = 0.0, .text = "-∞" },
        { .volumeDb = infinity, .position = 1.0, .text = "6.0" },
    };

    for (const auto& row : rows)
    {
        EXPECT_NEAR (faderPositionFromVolume (row.volumeDb), row.position, 1.0e-4) << row.volumeDb;
        EXPECT_EQ (formatVolumeText (row.volumeDb), juce::String::fromUTF8 (row.text));
    }

    EXPECT_NEAR (volumeFromFaderPosition (0.5), -5.62, 0.005);

    // Going to a position and back must return each whole level, both ends included, far more
    // exactly than the rounded positions in the table could show.
    for (int volumeDb = -60; volumeDb <= 6; ++volumeDb)
        EXPECT_NEAR (volumeFromFaderPosition (faderPositionFromVolume (volumeDb)), volumeDb, 1.0e-9);
}

TEST (NumberBoxes, takeOnlyWholeNumbersAsNumbers)
{
    // Text that only begins like a number is refused as a whole: "1-2" does not give 1.
    for (const auto* text : { "", "-", ".", "-.", "1-2", "--1", "1.2.3", "-∞5" })
        EXPECT_FALSE (readTypedNumber (juce::String::fromUTF8 (text)).has_value()) << text;

    // A leading zero does not make the number octal.
    EXPECT_EQ (readTypedNumber ("042"), 42.0);
    EXPECT_EQ (readTypedNumber ("-.5"), -0.5);
    EXPECT_EQ (readTypedNumber ("3."), 3.0);
}

TEST (NumberBoxes, refuseKeystrokesThatLeaveTheirRange)
{
    // A key that would lead out of range is mostly dropped and the text before it stays: "12"
    // stops at "1", and "6.1" at "6." because 6.1 is above 6. A first "9" becomes the maximum 6
    // instead, and a lone "." becomes "0". "-60.5" is let through though "-65" is not, and a
    // second decimal is dropped.
    const std::pair<const char*, const char*> volumes[] = {
        { "9", "6" },
        { ".", "0" },
        { "5.55", "5.5" },
        { "6.1", "6." },
        { "12", "1" },
        { "-65", "-6" },
        { "-60.5", "-60.5" },
        { "3-", "3" },
        { "--3", "-3" },
        { "1..a", "1." },
    };

    for (const auto& [keys, text] : volumes)
        EXPECT_EQ (type (VolumeBoxInputFilter(), keys), text) << keys;

    // With true the box takes whole numbers up to 127 only. In "-4.2" the minus and the point are
    // dropped one by one, which leaves "42".
    const std::pair<const char*, const char*> gains[] = { { "425", "42" }, { "127", "127" }, { "128", "12" }, { "-4.2", "42" } };

    for (const auto& [keys, text] : gains)
        EXPECT_EQ (type (GainBoxInputFilter (true), keys), text) << keys;

    EXPECT_EQ (type (GainBoxInputFilter (false), "4.2"), "4.2");
}

TEST (AnalogLevels, menuHasAHeadingWhereTheGroupChanges)
{
    const auto menu = AnalogLevels::makeMenu ({ 1, 2, 3, 4 });
    juce::StringArray lines;

    // Separators come through as items with empty text, which gives the double bars. The group of
    // Mic returns with Instrument, so its heading appears twice.
    for (juce::PopupMenu::MenuItemIterator items (menu); items.next();)
        lines.add (items.getItem().isSectionHeader ? "[" + items.getItem().text + "]" : items.getItem().text);

    EXPECT_EQ (lines.joinIntoString ("|"), "[Mic/Inst]|Mic||[Line Level]|+4 dBu|-10 dBV||[Mic/Inst]|Instrument");
}

TEST (AnalogLevels, plugsDecideWhatCanBeChosenAndWhatLooksSo)
{
    // For the levels 1 to 4: "X" asks for an XLR cable, "I" for an instrument cable; "g" is grey.
    const struct
    {
        const char* type;
        int level = InputKind::mic;
        bool xlr = false, jack = false, frontJack = false;
        // One character per level in both, but they do not go hand in hand. With XLR and jack in
        // hwin0 every level has a problem, yet only Instrument is grey. With just the front jack
        // in hwin1 and the level at mic, Instrument is the one level without a problem and still
        // the grey one.
        const char *problems, *looks;
    } rows[] = {
        { .type = "hwin0", .problems = "....", .looks = "...." },
        { .type = "hwin0", .xlr = true, .problems = "...I", .looks = "...g" },
        { .type = "hwin0", .level = InputKind::instrument, .jack = true, .problems = "XXX.", .looks = "ggg." },
        { .type = "hwin0", .xlr = true, .jack = true, .problems = "XXXI", .looks = "...g" },
        { .type = "hwin1", .frontJack = true, .problems = "XXX.", .looks = "...g" },
        { .type = "hwin1", .xlr = true, .frontJack = true, .problems = "....", .looks = "...." },
    };

    for (const auto& row : rows)
    {
        const juce::ValueTree input (row.type, { { Id::analogRefLevel, row.level },
                                                 { Id::XLRPluggedIn, row.xlr },
                                                 { Id::TRSPluggedIn, row.jack },
                                                 { Id::FrontTRSPluggedIn, row.frontJack } });
        juce::String problems, looks;

        for (int position = 0; position < 4; ++position)
        {
            // findPlugProblem takes the level, counted from 1, while looksAvailable takes the
            // position in the menu, counted from 0. An empty text means no problem.
            const auto problem = AnalogLevels::findPlugProblem (input, position + 1);
            problems << (problem.isEmpty() ? "." : problem.contains ("XLR") ? "X"
                                                                            : "I");
            looks << (AnalogLevels::looksAvailable (input, position) ? "." : "g");
        }

        EXPECT_EQ (problems, row.problems) << input.toXmlString();
        EXPECT_EQ (looks, row.looks) << input.toXmlString();
    }
}

}
