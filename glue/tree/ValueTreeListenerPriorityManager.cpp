/*
 * Delivers a tree change to the listeners of the changed tree and its ancestors, lowest priority
 * number first. The attachment of a heard tree receives the framework's callback, wraps it as a
 * Call and gives it to deliver, which takes a snapshot from findListeners and works through it
 * within the current thread's Delivery. A change that a listener makes joins the Delivery that is
 * already running, where calls to later priorities wait in a queue. One recursive lock guards the
 * attachments and deliveries that threads share.
 */
#include "glue/tree/ValueTreeListenerPriorityManager.h"

#include "glue/tree/Log.h"

#include <juce_events/juce_events.h>

#include <algorithm>
#include <map>
#include <stdexcept>
#include <tuple>

namespace Vantor
{

using Manager = ValueTreeListenerPriorityManager;

/** What one thread is delivering: the outermost change, and all those that listeners made meanwhile. */
struct ValueTreeListenerPriorityManager::Delivery
{
    struct Deferred
    {
        std::shared_ptr<Entry> entry;
        Call call;
    };

    explicit Delivery (ValueTreeListenerPriorityManager& ownerToUse)
        : owner (ownerToUse)
    {
        const std::scoped_lock guard (owner.lock);
        owner.deliveries.push_back (this);
    }

    ~Delivery()
    {
        const std::scoped_lock guard (owner.lock);
        owner.deliveries.erase (std::find (owner.deliveries.begin(), owner.deliveries.end(), this));
    }

    ValueTreeListenerPriorityManager& owner;
    const juce::Thread::ThreadID thread = juce::Thread::getCurrentThreadId();
    std::vector<int> priorityStack; // priorities of the listeners being called, the innermost last
    std::multimap<int, Deferred> queuedCalls; // by priority; in each, the oldest first
    bool isPaused = false; // while applications are called

    JUCE_DECLARE_NON_COPYABLE (Delivery)
};

/** Listens to one tree for all its entries. The framework reports a change to every tree above it as well: only the
    topmost attachment passes it on.
*/
class ValueTreeListenerPriorityManager::Attachment : private juce::ValueTree::Listener
{
public:
    Attachment (ValueTreeListenerPriorityManager& ownerToUse, const juce::ValueTree& treeToHear)
        : owner (ownerToUse), tree (treeToHear)
    {
        // The framework ties a listener to this ValueTree object rather than to the node behind
        // it, so the member is registered, not the constructor's argument.
        tree.addListener (this);
    }

    ~Attachment() override { tree.removeListener (this); }

    Entries entries;

private:
    void valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property) override
    {
        pass (changed, [changed, property] (auto& l) mutable { l.valueTreePropertyChanged (changed, property); });
    }

    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override
    {
        pass (parent, [parent, child] (auto& l) mutable { l.valueTreeChildAdded (parent, child); });
    }

    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override
    {
        pass (parent, [parent, child, index] (auto& l) mutable { l.valueTreeChildRemoved (parent, child, index); });
    }

    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override
    {
        pass (parent, [parent, oldIndex, newIndex] (auto& l) mutable { l.valueTreeChildOrderChanged (parent, oldIndex, newIndex); });
    }

    // The framework reports this only to the tree itself, not to its ancestors.
    void valueTreeParentChanged (juce::ValueTree& moved) override
    {
        owner.deliver (moved, [moved] (auto& l) mutable { l.valueTreeParentChanged (moved); });
    }

    // With attachments on a root and on its child, a change in the child arrives at both. The
    // child's attachment finds the root's and stays silent; the root's delivers, and findListeners
    // still collects the child's listeners.
    void pass (const juce::ValueTree& changed, const Call& call)
    {
        if (! owner.isHeardFurtherUp (tree))
            owner.deliver (changed, call);
    }

    ValueTreeListenerPriorityManager& owner;
    juce::ValueTree tree;

    JUCE_DECLARE_NON_COPYABLE (Attachment)
};

Manager::ValueTreeListenerPriorityManager() = default;
Manager::~ValueTreeListenerPriorityManager() = default;

ValueTreeListenerPriorityManager* Manager::getInstance()
{
    static auto* const instance = new ValueTreeListenerPriorityManager();
    return instance;
}

void Manager::installListener (const std::shared_ptr<Entry>& entry)
{
    const std::scoped_lock guard (lock);

    if (findDelivery() != nullptr)
        return installLater (entry);

    auto& attachment = attachments[entry->tree];

    if (attachment == nullptr)
        attachment = std::make_unique<Attachment> (*this, entry->tree);

    // A listener installed with priority 3 may come again with 3, but not with 2 or the default.
    // One installed with the default may come again with another priority; findListeners then uses
    // the earlier entry.
    for (const auto& installed : attachment->entries)
        if (installed->listener == entry->listener)
            if (installed->priority != defaultPriority && installed->priority != entry->priority)
                throw std::logic_error ("ValueTreeListenerPriorityManager::installListener listener for this tree already added "
                                        "with an explicit priority");

    entry->order = ++numInstalled;
    attachment->entries.push_back (entry);
}

void Manager::installLater (const std::shared_ptr<Entry>& entry)
{
    // The entry may be removed while this waits, which its null listener shows; the shared pointer
    // keeps it readable. No caller is left to catch the exception, so it is logged.
    const auto install = [this, entry] {
        try
        {
            if (entry->listener != nullptr)
                installListener (entry);
        }
        catch (const std::logic_error& error)
        {
            Log::writeGenericError (juce::String (error.what()) + "\n");
        }
    };

    juce::MessageManager::callAsync (install);
}

void Manager::removeListener (Entry& entry)
{
    // Cleared first, because the entry may also be in a running delivery's snapshot, in its queue
    // or in a pending installation, and all of these check this pointer.
    entry.listener = nullptr;

    {
        const std::scoped_lock guard (lock);
        const auto attachment = attachments.find (entry.tree);

        if (attachment == attachments.end())
            return;

        auto& entries = attachment->second->entries;
        const auto isRemoved = [&] (const auto& installed) { return installed.get() == &entry; };
        entries.erase (std::remove_if (entries.begin(), entries.end(), isRemoved), entries.end());
    }

    releaseAttachment (entry.tree);
}

void Manager::releaseAttachment (const juce::ValueTree& tree)
{
    // The framework may be calling the attachment, which may also hold the last reference to its tree. So it is deleted
    // only after this thread has delivered everything.
    decltype (attachments)::node_type released;
    // Declared after the extracted node, so the lock is released before the attachment is
    // destroyed. The entries are checked on every attempt, as a listener may have been installed
    // while the release was waiting.
    const std::scoped_lock guard (lock);
    const auto attachment = attachments.find (tree);

    if (attachment == attachments.end() || ! attachment->second->entries.empty())
        return;

    if (isInCallback())
        juce::MessageManager::callAsync ([this, tree] { releaseAttachment (tree); });
    else
        released = attachments.extract (attachment);
}

bool Manager::isHeardFurtherUp (const juce::ValueTree& tree) const
{
    const std::scoped_lock guard (lock);

    for (auto node = tree.getParent(); node.isValid(); node = node.getParent())
        if (attachments.find (node) != attachments.end())
            return true;

    return false;
}

Manager::Entries Manager::findListeners (const juce::ValueTree& tree) const
{
    Entries found;
    const std::scoped_lock guard (lock);

    for (auto node = tree; node.isValid(); node = node.getParent())
    {
        const auto attachment = attachments.find (node);

        if (attachment == attachments.end())
            continue;

        // A position, not an iterator, since push_back may move the elements. Duplicates are
        // sought only from here on: a listener installed twice on one tree is called once, but one
        // installed on a tree and its parent twice.
        const auto numBelow = static_cast<std::ptrdiff_t> (found.size());

        for (const auto& entry : attachment->second->entries)
        {
            const auto isSameListener = [&] (const auto& other) { return other->listener == entry->listener; };

            if (std::none_of (found.begin() + numBelow, found.end(), isSameListener))
                found.push_back (entry);
        }
    }

    const auto getRank = [] (const auto& entry) { return std::tie (entry->priority, entry->order); };
    const auto comesFirst = [&] (const auto& a, const auto& b) { return getRank (a) < getRank (b); };
    std::sort (found.begin(), found.end(), comesFirst);
    return found;
}

Manager::Delivery* Manager::findDelivery() const
{
    const std::scoped_lock guard (lock);

    // An application that changes the tree gives its thread a second delivery while the first is
    // paused, so at most one matches. Comparing the thread first means that isPaused is read only
    // by the thread that sets it.
    for (auto* delivery : deliveries)
        if (delivery->thread == juce::Thread::getCurrentThreadId() && ! delivery->isPaused)
            return delivery;

    return nullptr;
}

// Counts paused deliveries too, unlike findDelivery: the framework may still be inside an
// attachment while applications are called.
bool Manager::isInCallback() const
{
    const std::scoped_lock guard (lock);
    const auto isOwn = [] (const auto* delivery) { return delivery->thread == juce::Thread::getCurrentThreadId(); };
    return std::any_of (deliveries.begin(), deliveries.end(), isOwn);
}

void Manager::deliver (const juce::ValueTree& tree, const Call& call)
{
    // This is a snapshot: listeners installed during the delivery don't get this change, and
    // removed ones are skipped by their null pointer.
    const auto listeners = findListeners (tree);

    if (auto* outer = findDelivery())
    {
        deliver (*outer, listeners, call);
    }
    else
    {
        Delivery outermost (*this);
        deliver (outermost, listeners, call);
    }
}

void Manager::deliver (Delivery& delivery, const Entries& listeners, const Call& call)
{
    for (const auto& entry : listeners)
    {
        if (entry->priority == applicationPriority)
            break;

        // Say priorities 2, 3 and 5 hear change A, and 3 makes change B. The rank for B is 3, so 2
        // and 3 get B at once and 5 is queued; the flush after the loop gives 5 its B before A
        // reaches it. Outside a callback the rank is the listener's own priority, so nothing is
        // queued.
        const auto rank = delivery.priorityStack.empty() ? entry->priority : delivery.priorityStack.back();
        // Older calls up to this rank go first. If two listeners of priority 5 are queued for B
        // and the first makes change C, the second still gets B before C.
        deliverDeferred (delivery, rank);

        if (rank < entry->priority)
            delivery.queuedCalls.insert ({ entry->priority, { entry, call } });
        else
            callListener (delivery, *entry, call);
    }

    // This empties the queue, since applications are never put in it. Only then is the delivery
    // paused, and a change made by an application starts a new one.
    deliverDeferred (delivery, defaultPriority);
    const juce::ScopedValueSetter<bool> pause (delivery.isPaused, true);

    for (const auto& entry : listeners)
        if (entry->priority == applicationPriority)
            callListener (delivery, *entry, call);
}

void Manager::deliverDeferred (Delivery& delivery, int lastPriority)
{
    while (! delivery.queuedCalls.empty() && delivery.queuedCalls.begin()->first <= lastPriority)
    {
        // Taken out before the call, because the listener may make a change whose delivery works
        // on the same queue. For that reason the loop also looks at the beginning afresh each
        // time.
        const auto next = delivery.queuedCalls.extract (delivery.queuedCalls.begin());
        callListener (delivery, *next.mapped().entry, next.mapped().call);
    }
}

void Manager::callListener (Delivery& delivery, const Entry& entry, const Call& call)
{
    if (auto* listener = entry.listener.load())
    {
        // A nested change takes its rank from the top of this stack, so the entry has to go even
        // when the listener throws.
        delivery.priorityStack.push_back (entry.priority);
        const juce::ScopeGuard done { [&] { delivery.priorityStack.pop_back(); } };
        call (*listener);
    }
}

}
