#include "glue/tree/PriorityListenerRegistration.h"

namespace Vantor
{

PriorityListenerRegistration::PriorityListenerRegistration (juce::ValueTree::Listener& listener,
                                                            const juce::ValueTree& tree,
                                                            int priority)
    : entry (std::make_shared<Manager::Entry> (listener, tree, priority))
{
    if (tree.isValid())
        Manager::getInstance()->installListener (entry);
}

PriorityListenerRegistration::~PriorityListenerRegistration() { Manager::getInstance()->removeListener (*entry); }

}
