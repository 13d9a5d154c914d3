/*
 * Takes a link command that names a VantorMirel instance, finds the node of that name in the
 * shared tree, and passes on what changes there. The command may come on any thread, so read()
 * just stores it and triggers the lookup, which runs later on the message thread. A new root
 * repeats the lookup at once.
 */
#include "kit/effect/HostLink.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

constexpr auto printMark = "::PRN";

juce::ValueTree findSlotNode (const juce::ValueTree& tree, const juce::Identifier& type)
{
    // Direct children come before deeper ones; the first match wins, and without one the result is
    // invalid.
    auto found = tree.getChildWithName (type);

    for (int i = 0; ! found.isValid() && i < tree.getNumChildren(); ++i)
        found = findSlotNode (tree.getChild (i), type);

    return found;
}

}

HostLink::~HostLink()
{
    // A lookup that is still pending must not reach a destroyed object.
    cancelPendingUpdate();
}

juce::MemoryBlock HostLink::makeCommand (const juce::String& instanceName, bool isPrintRack)
{
    juce::MemoryOutputStream stream;
    stream.writeString (Id::VMRL_Command.toString());
    // The mark travels inside the name: "A" in the print rack is sent as "A::PRN", and read()
    // splits it again.
    stream.writeString (isPrintRack ? instanceName + printMark : instanceName);
    return stream.getMemoryBlock();
}

bool HostLink::read (const void* data, std::size_t size)
{
    juce::MemoryInputStream stream (data, size, false);

    if (stream.readString() != Id::VMRL_Command.toString())
        return false;

    const auto name = stream.readString();
    // The message thread may be reading the string in findInstanceNode() meanwhile.
    const juce::ScopedLock lock (nameLock);
    instanceName = name.upToFirstOccurrenceOf (printMark, false, false);
    inPrintRack = name.contains (printMark);
    // Set after the rack flag, so whoever sees the link established also sees the right rack.
    established = true;
    triggerAsyncUpdate();
    return true;
}

void HostLink::setRoot (const juce::ValueTree& newRoot)
{
    root = newRoot;
    handleAsyncUpdate();
}

void HostLink::handleAsyncUpdate()
{
    const auto node = findInstanceNode();

    // Finding the same node again keeps the registration and calls nobody.
    if (node == instanceNode)
        return;

    instanceNode = node;
    registration.reset (node.isValid() ? new PriorityListenerRegistration (*this, node) : nullptr);

    if (onEnablementChange != nullptr)
        onEnablementChange (isInstanceEnabled());
}

juce::ValueTree HostLink::findInstanceNode() const
{
    const juce::ScopedLock lock (nameLock);
    return instanceName.isNotEmpty() ? findSlotNode (root.getChildWithName (Id::Apps), instanceName) : juce::ValueTree();
}

bool HostLink::isInstanceEnabled() const
{
    const auto node = findInstanceNode();

    if (! node.isValid())
        return true;

    // 0 disables the effect in both racks, 2 just in the print rack. A missing property reads as
    // 0.
    const int state = node[Id::fxInstancesDisabledState];
    return state != 0 && (state != 2 || ! inPrintRack);
}

void HostLink::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    // Changes in nodes below the instance's node are reported here too.
    if (tree != instanceNode)
        return;

    if (property == Id::shouldReset && onReset != nullptr)
        onReset();

    if (property == Id::fxInstancesDisabledState && onEnablementChange != nullptr)
    {
        const int state = tree[property];

        // Other values leave the window as it is.
        if (state >= 0 && state <= 2)
            onEnablementChange (isInstanceEnabled());
    }
}

}
