#pragma once

#include "glue/tree/ValueTreeListenerPriorityManager.h"

#include <memory>

namespace Vantor
{

/** Registers a listener for every change in a subtree of the device state, for this object's lifetime. An invalid tree
    registers nothing. Lower priorities are called first; the default lies after the rules and before the applications.
*/
class PriorityListenerRegistration
{
public:
    PriorityListenerRegistration (juce::ValueTree::Listener& listener, const juce::ValueTree& tree,
                                  int priority = ValueTreeListenerPriorityManager::defaultPriority);
    ~PriorityListenerRegistration();

private:
    using Manager = ValueTreeListenerPriorityManager;

    std::shared_ptr<Manager::Entry> entry;

    JUCE_DECLARE_NON_COPYABLE (PriorityListenerRegistration)
};

}
