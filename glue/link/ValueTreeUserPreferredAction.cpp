/*
 * Holds a two-way choice in one property of a tree and turns changes of that property into
 * answers. A question without a remembered choice writes 0 and parks its callback; a later write
 * to the property, through setPreference or from outside, reaches the listener, which refreshes
 * the cached value and posts the callback.
 */
#include "glue/link/ValueTreeUserPreferredAction.h"

#include <cstdlib>
#include <utility>

namespace Vantor
{

namespace
{

int readValue (const juce::var& stored)
{
    // The control application may store a pressed button's own value: false is the second choice, not an open question.
    if (stored.isBool())
        return stored ? 1 : -2;

    return stored;
}

bool isFirstChoice (int value) { return std::abs (value) == 1; }

}

ValueTreeUserPreferredAction::ValueTreeUserPreferredAction (const juce::ValueTree& owner, const juce::Identifier& name)
    : tree (owner), property (name), value (readValue (owner[name])), registration (*this, owner)
{
}

void ValueTreeUserPreferredAction::ask (Callback callbackToKeep)
{
    if (isDontAskAgain())
    {
        callbackToKeep (isFirstChoice (value));
        return;
    }

    // JUCE reports a property only when its value changes. Going back to 0 first makes a second -1
    // in a row arrive as a new answer.
    storeValue (0);
    callback = std::move (callbackToKeep);
}

void ValueTreeUserPreferredAction::setPreference (bool first, bool dontAskAgain)
{
    const auto choice = first ? 1 : 2;
    storeValue (dontAskAgain ? choice : -choice);
}

void ValueTreeUserPreferredAction::storeValue (int newValue)
{
    value = newValue;
    tree.setProperty (property, newValue, nullptr);
}

void ValueTreeUserPreferredAction::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& name)
{
    if (changed != tree || name != property)
        return;

    const auto answer = readValue (tree[property]);

    if (answer < -2)
        return;

    value = answer;

    // The exchange empties the member before posting, so a further change can't answer the same
    // question twice.
    if (answer != 0 && callback != nullptr)
        liveness.post ([answered = std::exchange (callback, nullptr), answer] { answered (isFirstChoice (answer)); });
}

}
