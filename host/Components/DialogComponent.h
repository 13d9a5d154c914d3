#pragma once

#include "host/LookAndFeels/DialogLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <functional>
#include <optional>

namespace Vantor::Mirel
{

/** The window's question box. It lies over the tabs and blocks nothing else. */
class DialogComponent final : public juce::Component
{
public:
    using ResultFunction = std::function<void (bool accepted, bool dontAskAgain)>;

    struct Question
    {
        juce::String title;
        juce::AttributedString message;
        juce::String yesText = "OK", noText; // a button without a text is hidden
        bool offersDontAskAgain = false;
        bool isAwaited = false; // somebody waits for the answer: other questions don't take its place, but come after it
        ResultFunction onResult;
    };

    DialogComponent();

    /** Makes a message in the usual font. */
    static juce::AttributedString plainText (const juce::String&);

    /** Opens the dialog, in place of an earlier question. */
    void ask (Question);

    /** Opens the dialog as a notice with a single "OK". */
    void tell (const juce::String& title, const juce::String& message);

    /** Ends the question that is shown without an answer. */
    void close();

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void open (Question);
    void setYesButtonText (const juce::String&);
    void setNoButtonText (const juce::String&);
    void setDontAskAgainVisible (bool);
    void answer (bool accepted);
    void openWaitingQuestion();

    Question shown;
    std::optional<Question> waiting;

    juce::ToggleButton dontAskAgain { "Don't ask again" }; // keeps its tick from one question to the next
    juce::TextButton yesButton, noButton;
    OwnedLookAndFeel<DialogLNF> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (DialogComponent)
};

}
