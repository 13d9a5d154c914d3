#pragma once

#include "glue/tree/ValueTreeListenerPriorityManager.h"

#include <memory>

namespace Vantor
{

/** Lets a listener hear every change in a subtree of the device state, in its turn, for as long as this object lives. An
    invalid tree is never heard of. The smaller its priority, the earlier a listener is called; those that name none come
    after the rules and before the applications.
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
