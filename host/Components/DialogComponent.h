#pragma once

#include "host/LookAndFeels/DialogLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <functional>
#include <memory>
#include <optional>

namespace Vantor::Mirel
{

/** Shows one question or notice over the tabs, and leaves the rest of the window usable. All views share this dialog. */
class DialogComponent final : public juce::Component
{
public:
    using ResultFunction = std::function<void (bool accepted, bool dontAskAgain)>;

    struct Question
    {
        juce::String title;
        juce::AttributedString message;
        juce::String yesText = "OK", noText; // without a text there is no button
        bool offersDontAskAgain = false;
        bool isAwaited = false; // the device link waits for the answer, so the views' questions come after this one
        ResultFunction onResult;
    };

    DialogComponent();

    /** Returns a message in the dialog's usual font. */
    static juce::AttributedString plainText (const juce::String&);

    /** Asks this question in place of the current one, or after it if that one is awaited. */
    void ask (Question);

    /** Shows a notice, which has the single button "OK". */
    void tell (const juce::String& title, const juce::String& message);

    /** Closes the current question without an answer. */
    void close();

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void open (Question);
    std::unique_ptr<juce::TextButton> makeButton (const juce::String& text, bool accepts);
    void answer (bool accepted);
    void openWaitingQuestion();

    Question shown;
    std::optional<Question> waiting;

    juce::ToggleButton dontAskAgain { "Don't ask again" }; // keeps its tick from one question to the next
    std::unique_ptr<juce::TextButton> yesButton, noButton; // new for each question, so that ClickGuard can tell them from the last ones
    OwnedLookAndFeel<DialogLNF> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (DialogComponent)
};

}
