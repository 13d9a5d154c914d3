/*
 * Checks a question to the user whose answer lives as a number in a device's tree. The values 1
 * and 2 are remembered choices, -1 and -2 answer one question only, and 0 marks a question as
 * open. The first test stores a value before asking; the others ask first, then write the property
 * and run the message loop, through which such answers arrive.
 */
#include "glue/link/ValueTreeUserPreferredAction.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <ostream>
#include <vector>

namespace Vantor::Test
{

namespace
{

const juce::Identifier preference { "preference" };

struct Case
{
    const char* name;
    juce::var stored;
    std::optional<bool> rememberedChoice; // none: the user is asked
};

// Lets GoogleTest print a row's name when a case fails, instead of its bytes.
std::ostream& operator<< (std::ostream& stream, const Case& row)
{
    return stream << row.name;
}

const Case cases[] = {
    { "nothing yet", {}, {} },
    { "first choice, remembered", 1, true },
    { "second choice, remembered", 2, false },
    { "first choice, ask again", -1, {} },
    { "second choice, ask again", -2, {} },
    { "a button's true", true, true },
    { "a button's false", false, {} },
};

class PreferredAction : public testing::TestWithParam<Case>
{
};

}

TEST_P (PreferredAction, asksOnlyWithoutRememberedChoice)
{
    const auto& row = GetParam();
    juce::ValueTree device { "dev0", { { preference, row.stored } } };
    ValueTreeUserPreferredAction action { device, preference };
    std::optional<bool> answer;

    action.ask ([&] (bool isFirst) { answer = isFirst; });

    // No messages are delivered here: a remembered choice is answered within ask itself.
    EXPECT_EQ (answer, row.rememberedChoice);
    EXPECT_EQ (action.isDontAskAgain(), row.rememberedChoice.has_value());

    // Compares the type too, so a stored -1, -2, false or void must have been turned into the
    // integer 0.
    EXPECT_EQ (device[preference].equalsWithSameType (0), ! row.rememberedChoice.has_value()) << "an open question is 0";
}

INSTANTIATE_TEST_SUITE_P (Stored, PreferredAction, testing::ValuesIn (cases));

TEST (PreferredActionAnswers, reachTheLastQuestionOnce)
{
    struct Answer
    {
        juce::var written;
        // A list rather than a single value, so that a missing answer and a repeated one both
        // show.
        std::vector<bool> expected;
    };

    // Unlike in the stored cases, false counts as the second choice here, since it is written
    // while a question is open. Neither -3 nor 0 is an answer.
    for (const auto& row : { Answer { 1, { true } }, Answer { -1, { true } }, Answer { 2, { false } }, Answer { -2, { false } },
                             Answer { true, { true } }, Answer { false, { false } }, Answer { -3, {} }, Answer { 0, {} } })
    {
        juce::ValueTree device { "dev0" };
        ValueTreeUserPreferredAction action { device, preference };
        std::vector<bool> answers;

        action.ask ([&] (bool) { FAIL() << "a newer question has replaced this one"; });
        action.ask ([&] (bool isFirst) { answers.push_back (isFirst); });

        device.setProperty (preference, row.written, nullptr);
        EXPECT_TRUE (answers.empty()) << "the tree's other listeners come first";

        // What the user decides later is no answer to this question.
        if (! row.expected.empty())
            action.setPreference (! row.expected.front(), true);

        // The answer was fixed when the property was written; the opposite preference set since
        // then must neither change it nor add a second one.
        deliverMessages();
        EXPECT_EQ (answers, row.expected) << row.written.toString();
    }
}

TEST (PreferredActionAnswers, canSetTheNextQuestion)
{
    juce::ValueTree device { "dev0" };
    ValueTreeUserPreferredAction action { device, preference };
    bool secondAnswer = false;

    action.ask ([&] (bool) { action.ask ([&] (bool isFirst) { secondAnswer = isFirst; }); });
    // With -2 the choice is not remembered, so the question set inside the callback stays open
    // until -1 answers it with true.
    device.setProperty (preference, -2, nullptr);
    deliverMessages();
    device.setProperty (preference, -1, nullptr);
    deliverMessages();

    EXPECT_TRUE (secondAnswer);
}

TEST (PreferredActionAnswers, areDroppedWithTheirOwner)
{
    juce::ValueTree device { "dev0" };
    auto action = std::make_unique<ValueTreeUserPreferredAction> (device, preference);
    action->ask ([] (bool) { FAIL(); });

    device.setProperty (preference, 1, nullptr);
    // The answer is already under way at this point, and delivering it must not call the callback
    // of an action that is gone.
    action.reset();
    deliverMessages();
}

}
