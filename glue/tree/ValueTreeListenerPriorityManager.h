#pragma once

#include "glue/tree/NodeHash.h"

#include <juce_data_structures/juce_data_structures.h>

#include <atomic>
#include <functional>
#include <limits>
#include <memory>
#include <mutex>
#include <unordered_map>
#include <vector>

namespace Vantor
{

/** Calls the listeners of the shared device state in a fixed order, which the framework doesn't promise: the synchroniser
    (priority 2), the rules (3), the views, and last the applications. Listeners are added and removed through
    PriorityListenerRegistration.

    A listener may change the tree in its callback. Listeners up to its own priority are told of that nested change at
    once, the others directly afterwards, and so before they are told of the change that caused it.
*/
class ValueTreeListenerPriorityManager
{
public:
    /** A listener, the tree that it listens to, and its priority. */
    struct Entry
    {
        Entry (juce::ValueTree::Listener& listenerToCall, const juce::ValueTree& treeToHear, int rank)
            : listener (&listenerToCall), tree (treeToHear), priority (rank)
        {
        }

        std::atomic<juce::ValueTree::Listener*> listener; // null once it was removed: it gets no call any more
        const juce::ValueTree tree;
        const int priority;
        juce::uint64 order = 0; // among equal priorities, the first installed is called first
    };

    /** The priority of listeners that specify none. */
    static constexpr int defaultPriority = std::numeric_limits<int>::max() - 1;

    /** Listeners of this priority are called after a change has been delivered to all others. Their calls are outside the
        delivery: listeners that they install take effect at once, and their changes start a new delivery.
    */
    static constexpr int applicationPriority = defaultPriority + 1;

    /** Returns the process-wide instance, which is never deleted. */
    static ValueTreeListenerPriorityManager* getInstance();

    /** A listener installed while this thread delivers a change takes effect with the next turn of the message loop. One
        installed twice for a tree is called once; a second, different priority throws std::logic_error.
    */
    void installListener (const std::shared_ptr<Entry>&);
    void removeListener (Entry&);

private:
    using Entries = std::vector<std::shared_ptr<Entry>>;
    using Call = std::function<void (juce::ValueTree::Listener&)>;

    class Attachment;
    struct Delivery;

    ValueTreeListenerPriorityManager();
    ~ValueTreeListenerPriorityManager();

    void installLater (const std::shared_ptr<Entry>&);
    void releaseAttachment (const juce::ValueTree&);

    bool isHeardFurtherUp (const juce::ValueTree&) const;
    Entries findListeners (const juce::ValueTree&) const;
    Delivery* findDelivery() const;
    bool isInCallback() const;

    void deliver (const juce::ValueTree&, const Call&);
    static void deliver (Delivery&, const Entries&, const Call&);
    static void deliverDeferred (Delivery&, int lastPriority);
    static void callListener (Delivery&, const Entry&, const Call&);

    mutable std::recursive_mutex lock; // never held while a listener is called
    std::unordered_map<juce::ValueTree, std::unique_ptr<Attachment>, NodeHash> attachments;
    std::vector<Delivery*> deliveries; // one for each thread that is delivering
    juce::uint64 numInstalled = 0;

    JUCE_DECLARE_NON_COPYABLE (ValueTreeListenerPriorityManager)
};

}
