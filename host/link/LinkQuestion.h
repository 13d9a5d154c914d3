#pragma once

#include "glue/link/ValueTreeUserPreferredAction.h"

#include <juce_data_structures/juce_data_structures.h>

#include <functional>
#include <optional>

namespace Vantor::Mirel
{

/** What the user is asked before an instance is linked. The question can be put in several places, and can be withdrawn: only
    the first answer to the question that is open counts. Message thread.
*/
class LinkQuestion
{
public:
    /** Windows know the questions by these numbers. */
    enum class Kind
    {
        whoseEffects, // yes: those of the project, no: those of the interface
        takeOver // of a channel that another instance uses
    };

    using Callback = std::function<void (bool isYes, bool dontAskAgain)>;

    /** What the user has answered once and for all, for this interface. */
    static std::optional<bool> findRememberedAnswer (const juce::ValueTree& device);

    /** The control application can answer the first kind too, even before it is asked. */
    void open (Kind, const juce::ValueTree& device, std::function<void (bool isYes)> onAnswer);
    void close();

    /** Shows the first kind in the control application, given the root of the device state. */
    void showInControlApplication (const juce::ValueTree& root);

    bool isOpen() const noexcept { return onAnswer != nullptr; }
    Kind getKind() const noexcept { return kind; }

    /** For whoever puts the question to the user. It can be called at any time. */
    Callback makeCallback();

private:
    void answer (int answeredNumber, bool isYes, bool dontAskAgain);
    void withdrawDialog();

    Kind kind = Kind::whoseEffects;
    int number = 0;
    juce::ValueTree dialogRoot; // valid while the control application shows the question
    juce::String deviceName;
    std::function<void (bool)> onAnswer;
    std::optional<ValueTreeUserPreferredAction> preference;

    JUCE_DECLARE_WEAK_REFERENCEABLE (LinkQuestion)
};

}
