#pragma once

#include "kit/widgets/CustomDrawableButton.h"

#include <functional>

namespace Vantor
{

/** Covers a window to tell something, or to ask one question. It lies in the window, so that no workstation can lose it. */
class QuestionPanel final : public juce::Component
{
public:
    QuestionPanel();

    void tell (const juce::String& sentence);

    /** Offers to cancel, on the left, or to do it. */
    void ask (const juce::String& sentence, const juce::String& answer, std::function<void()> onAnswer);

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    static constexpr int buttonWidth = 90, buttonHeight = 24;

    static CustomDrawableButton::Design design (const juce::String& text);
    void show (const juce::String& newSentence);
    juce::Rectangle<int> getPanel() const;

    juce::String sentence;
    std::unique_ptr<CustomDrawableButton> cancelButton, answerButton;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (QuestionPanel)
};

}
