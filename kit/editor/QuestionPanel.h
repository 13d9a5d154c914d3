#pragma once

#include "kit/widgets/buttons/CustomDrawableButton.h"

#include <functional>

namespace Vantor
{

/** Covers a window to show a message or ask one question. It is a child of the window, so no DAW can hide it behind others.

    While it is shown it takes all keys from the DAW. Return answers, and Escape refuses. A Return that is still held from
    the dialog before doesn't count, since nobody could have read the question.
*/
class QuestionPanel final : public juce::Component,
                            private juce::Timer
{
public:
    struct Question
    {
        juce::String title, sentence;
        juce::String answer, refusal = TRANS ("Cancel");
        bool answerComesFirst = false; // if false, the refusal button is on the left
    };

    QuestionPanel();

    void tell (const juce::String& sentence, const juce::String& title = {});

    /** onAnswer is not called if the user refuses. It may delete the panel. */
    void ask (Question, std::function<void()> onAnswer);

    void paint (juce::Graphics&) override;
    void resized() override;
    bool keyPressed (const juce::KeyPress&) override;
    bool keyStateChanged (bool isKeyDown) override;

private:
    static constexpr int buttonWidth = 90, buttonHeight = 24, titleHeight = 22;

    static CustomDrawableButton::Design design (const juce::String& text);
    void show (Question);
    void timerCallback() override;
    juce::Rectangle<int> getPanel() const;

    Question shown;
    std::unique_ptr<CustomDrawableButton> cancelButton, answerButton;
    juce::Button* heldButton = nullptr; // by its key
    bool acceptsReturn = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (QuestionPanel)
};

}
