#pragma once

#include "glue/tree/PriorityListenerRegistration.h"
#include "platform/LivenessToken.h"

#include <functional>

namespace Vantor
{

/** A choice between two options, which the user can have remembered.

    It is stored in a property of the device state: 1 or 2 for the first or second option, remembered; -1 or -2 when the
    user wants to be asked again; 0 while a question is open. The control application asks the question and writes the
    answer. Message thread.
*/
class ValueTreeUserPreferredAction final : private juce::ValueTree::Listener
{
public:
    using Callback = std::function<void (bool isFirstChoice)>;

    ValueTreeUserPreferredAction (const juce::ValueTree& owner, const juce::Identifier& property);

    /** Calls back at once with a remembered choice, otherwise when the answer comes. A newer question replaces an open one,
        which is then never answered.
    */
    void ask (Callback);

    /** Stores a choice that was made elsewhere. It also answers an open question. */
    void setPreference (bool isFirstChoice, bool dontAskAgain);

    bool isDontAskAgain() const noexcept { return value > 0; }
    juce::var getValue() const { return value; }

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void storeValue (int newValue);

    juce::ValueTree tree;
    const juce::Identifier property;
    int value;
    Callback callback;
    const Platform::LivenessToken liveness;
    const PriorityListenerRegistration registration;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ValueTreeUserPreferredAction)
};

}
