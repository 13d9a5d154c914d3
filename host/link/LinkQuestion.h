#pragma once

#include "glue/link/ValueTreeUserPreferredAction.h"

#include <juce_data_structures/juce_data_structures.h>

#include <functional>
#include <optional>

namespace Vantor::Mirel
{

/** The question that the user answers before an instance is linked. It can be shown in several places at once and can be
    withdrawn; only the first answer to the open question counts. Belongs to the ChangingFXChannelLink. Message thread.
*/
class LinkQuestion final : private juce::Timer
{
public:
    /** The order matters: the editor identifies a question by its number. */
    enum class Kind
    {
        whoseEffects, // yes keeps the project's effects, no keeps the interface's
        takeOver // yes takes the channel from the other instance that uses it
    };

    using Callback = std::function<void (bool isYes, bool dontAskAgain)>;

    /** Returns the answer that the user saved for this interface with "don't ask again", if any. */
    static std::optional<bool> findRememberedAnswer (const juce::ValueTree& device);

    /** A whoseEffects question can also be answered by the control application, by the window of another instance that
        asks the same, or at once by a remembered choice. Takes the asking instance's node.
    */
    void open (Kind, const juce::ValueTree& device, const juce::ValueTree& application, std::function<void (bool isYes)> onAnswer);
    void close();

    /** Shows an open whoseEffects question in the control application. Takes the root of the device state. */
    void showInControlApplication (const juce::ValueTree& root);

    bool isOpen() const noexcept { return onAnswer != nullptr; }
    Kind getKind() const noexcept { return kind; }

    /** Returns the callback for a dialog's answer. It stays safe to call after the question has been closed or deleted. */
    Callback makeCallback();

private:
    void timerCallback() override;
    void answer (int answeredNumber, bool isYes);
    void withdrawDialog();

    Kind kind = Kind::whoseEffects;
    int number = 0;
    bool isYesElsewhere = false; // valid while the timer runs
    int numWaits = 0;
    juce::ValueTree application;
    juce::ValueTree dialogRoot; // valid while the control application shows the question
    juce::String deviceName;
    std::function<void (bool)> onAnswer;
    std::optional<ValueTreeUserPreferredAction> preference;

    JUCE_DECLARE_WEAK_REFERENCEABLE (LinkQuestion)
};

}
