/*
 * Checks how QuestionPanel answers to Return and Escape, for a question and for a notice. A key
 * press is taken at once, but the panel closes when the key is released.
 */
#include "kit/editor/QuestionPanel.h"
#include "platform/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

void tap (QuestionPanel& panel, const juce::KeyPress& key)
{
    EXPECT_TRUE (panel.keyStateChanged (true) && panel.keyPressed (key));
    EXPECT_TRUE (panel.isVisible()) << "the DAW would get the key's repetitions";
    EXPECT_TRUE (panel.keyStateChanged (false));
}

}

TEST (QuestionPanelTest, returnAnswersAndEscapeRefuses)
{
    const juce::KeyPress returnKey (juce::KeyPress::returnKey), escapeKey (juce::KeyPress::escapeKey);

    for (const auto isNotice : { false, true })
    {
        for (const auto& key : { returnKey, escapeKey })
        {
            QuestionPanel panel;
            auto isAnswered = false;
            panel.ask ({ .answer = "Yes" }, [&] { isAnswered = true; });

            // The notice takes the place of the question, so Return must no longer give its
            // answer.
            if (isNotice)
                panel.tell ("No disk");

            EXPECT_TRUE (panel.getWantsKeyboardFocus());
            panel.keyStateChanged (false);
            EXPECT_TRUE (panel.isVisible()) << "this key was pressed before the panel came";

            if (key == returnKey)
            {
                // Return taps 30 ms apart look like a key that is still held, and none of them may
                // answer. After a pause of 400 ms, a new press counts.
                for (int repetition = 0; repetition < 10; ++repetition)
                {
                    tap (panel, key);
                    Platform::deliverMessagesFor (30);
                }

                EXPECT_TRUE (panel.isVisible()) << "Return is still held from before";
                Platform::deliverMessagesFor (400);
            }

            tap (panel, key);
            EXPECT_FALSE (panel.isVisible());
            EXPECT_EQ (isAnswered, ! isNotice && key == returnKey);
        }
    }
}

}
