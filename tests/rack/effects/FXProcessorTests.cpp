/*
 * Tests what the effects share, using the small GainEffect: loading and saving values, reporting
 * changes, exporting coefficients and cutting audio into pieces. Changes enter through
 * setParameterValue or, as a DAW does it, through a parameter's setValue. Reading the changes or
 * the update uses them up, so the order of the calls is part of what is tested.
 */
#include "tests/rack/support/GainEffect.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Rack::Test
{

using Vantor::Test::deliverMessages;

TEST (RackEffect, takesWhatItCanOfASavedDictionaryAndKeepsTheRest)
{
    auto values = std::make_unique<EncodableDictionary>();
    values->setInt ("0", 1);
    values->setDouble ("1", std::numeric_limits<double>::max());
    values->setDouble ("3", -2.1);
    values->setDouble ("99", 5.0);

    EncodableDictionary saved;
    saved.set ("FXParameterDict", std::move (values));
    saved.setString ("Future", "kept");

    // Key 0 was saved as an integer and comes back as 0.0, and -2.1 becomes -2.0. The huge double
    // under key 1 gives 1.0, which isn't an upper limit, as the next test sets 3.0 there. Unknown
    // entries such as 99 and Future are saved again unchanged.
    GainEffect effect (&saved);
    effect.colour.setValue (1.0f);

    const auto dictionary = effect.makeDictionary();
    EXPECT_EQ (dictionary->getInt ("FXIdentifier")->value, 1);
    EXPECT_EQ (dictionary->getString ("Future")->text, "kept");

    for (const auto& [key, value] : { std::pair { "0", 0.0 }, { "1", 1.0 }, { "3", -2.0 }, { "4", 2.0 }, { "99", 5.0 } })
        EXPECT_EQ (dictionary->getDictionary ("FXParameterDict")->getDouble (key)->value, value) << key;
}

TEST (RackEffect, reportsEachChangedParameterOnce)
{
    GainEffect effect;
    effect.setParameterValue (1, 2.0f, false);
    deliverMessages();
    effect.setParameterValue (1, 3.0f, true);
    effect.offset.setValue (1.0f); // as the DAW does
    effect.deliverChanges();

    const auto changes = effect.getParameterDict();
    ASSERT_EQ (changes->entries.size(), 2u);
    EXPECT_EQ (changes->getDouble ("1")->value, 3.0);
    EXPECT_EQ (changes->getDouble ("3")->value, 8.0);

    // Messages that arrive late must not report the two changes a second time.
    deliverMessages();
    EXPECT_TRUE (effect.getParameterDict()->entries.empty());
}

TEST (RackEffect, exportsCoefficientsAfterAPreparationAndWhileAValueMoves)
{
    GainEffect effect;
    // An update has two entries with coefficients and one without them. Each call consumes what is
    // pending, so a repeated call must find nothing new.
    const auto expectUpdate = [&] (bool hasCoefficients, bool hasMoved) {
        const auto update = effect.getDspUpdate (20.0f);
        EXPECT_EQ (update.dictionary->entries.size(), hasCoefficients ? 2u : 1u);
        EXPECT_EQ (update.hasMoved, hasMoved);
    };

    effect.prepareEffect (48000.0, 64, 2);
    expectUpdate (true, false);
    expectUpdate (false, false);
    effect.setParameterValue (4, 1.0f, false);
    expectUpdate (true, true);
    expectUpdate (false, false);
}

TEST (RackEffect, passesTheSoundOnUntilItIsPreparedAndCutsLongBlocks)
{
    GainEffect effect;
    effect.setParameterValue (3, 1.0f, false);

    juce::AudioBuffer<float> buffer (2, 150);
    juce::MidiBuffer midi;
    buffer.clear();
    effect.processBlock (buffer, midi);
    EXPECT_EQ (buffer.getMagnitude (0, 150), 0.0f);

    effect.prepareEffect (48000.0, 64, 2);
    // The 150 samples exceed the prepared 64, so they are processed as 64, 64 and 22. The offset
    // of 1 has to reach the last piece too.
    effect.processBlock (buffer, midi);
    EXPECT_EQ (buffer.findMinMax (1, 0, 150), juce::Range<float> (1.0f, 1.0f));
    EXPECT_EQ (effect.longestPiece, 64);
}

}
