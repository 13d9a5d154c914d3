/*
 * Turns raw changes of the tree into the hooks of one application. followAppTree moves the
 * listener to whatever root the application's tree now has, and setRoot tells the owner. Added
 * devices and applications are announced through posted calls, while their removal is reported
 * directly. Beside these hooks, the owner gets the plain change as well if shouldForwardChange
 * accepts the node.
 */
#include "glue/link/StructureListener.h"

#include "glue/sync/Transmitter.h"
#include "glue/tree/Identifiers.h"
#include "glue/tree/Log.h"

#include <stdexcept>

namespace Vantor
{

// The first look calls rootTreeChanged with an invalid root if the application is still unattached
// after 50 ms, so it need not wait for a connection to hear of its state.
GlueAppBase::StructureListener::StructureListener (GlueAppBase& ownerToTell)
    : owner (ownerToTell),
      appTree (owner.appTree),
      firstLook (50, ScopedTimer::Repeat::once, [this] { setRoot (heard == appTree ? juce::ValueTree() : heard); })
{
    listenTo (appTree);
    appTree.addListener (&parentListener);
}

GlueAppBase::StructureListener::~StructureListener()
{
    appTree.removeListener (&parentListener);
}

void GlueAppBase::StructureListener::listenTo (const juce::ValueTree& tree)
{
    heard = tree;
    registration.emplace (static_cast<juce::ValueTree::Listener&> (*this),
                          tree,
                          ValueTreeListenerPriorityManager::applicationPriority);
}

void GlueAppBase::StructureListener::followAppTree()
{
    const auto top = appTree.getRoot();

    // A move within the same shared tree leaves the root as it is and needs no new registration.
    if (top == heard)
        return;

    listenTo (top);
    setRoot (top == appTree ? juce::ValueTree() : top);
}

void GlueAppBase::StructureListener::setRoot (const juce::ValueTree& newRoot)
{
    // Only a valid root is compared: an invalid one is reported even if there was none before.
    if (newRoot.isValid() && newRoot == owner.rootTree)
        return;

    const auto hadRoot = owner.rootTree.isValid();
    owner.rootTree = newRoot;
    owner.rootTreeChanged();

    // Only the step from no root to a root announces the devices here; a "dev" node added later is
    // handled in valueTreeChildAdded.
    if (newRoot.isValid() && ! hadRoot)
        liveness.post ([this] { announceDevices(); });
}

void GlueAppBase::StructureListener::announceDevices()
{
    // The application may have been detached between the posting and this call.
    if (! owner.rootTree.isValid())
        return;

    // Comes first, so that the owner can let go of a vanished device before the present ones are
    // offered.
    owner.devicesReplaced();
    const auto devices = owner.rootTree.getChildWithName (Id::dev);

    for (int i = 0; i < devices.getNumChildren(); ++i)
        owner.deviceAdded (devices.getChild (i));
}

void GlueAppBase::StructureListener::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    const Transmitter::ScopedHoldRelease release (transmitter);

    if (! owner.shouldForwardChange (tree))
        return;

    owner.valueTreePropertyChanged (tree, property);

    // Other applications have this property too, so the node must be our own.
    if (property == Id::selectedDevice && tree == appTree)
        selectDevice (tree[property].toString());
}

void GlueAppBase::StructureListener::selectDevice (const juce::String& deviceName)
{
    try
    {
        // A refused device must not throw through the tree's notification of its listeners.
        owner.selectDevice (deviceName);
    }
    catch (const std::logic_error& refusal)
    {
        Log::writeGenericError (juce::String (refusal.what()) + "\r\n");
    }
}

void GlueAppBase::StructureListener::valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child)
{
    const Transmitter::ScopedHoldRelease release (transmitter);

    // A whole "dev" node brings its devices along without a message for each, hence the full
    // announcement.
    if (parent == owner.rootTree && child.hasType (Id::dev))
        liveness.post ([this] { announceDevices(); });

    if (child != appTree && parent.hasType (Id::dev))
        liveness.post ([this, child] { owner.deviceAdded (child); });

    // A plug-in's node lies one level further down, in that of its DAW.
    if (child != appTree && (parent.hasType (Id::Apps) || parent.getParent().hasType (Id::Apps)))
        liveness.post ([this, child] { owner.appAdded (child); });

    if (owner.shouldForwardChange (parent))
        owner.valueTreeChildAdded (parent, child);
}

void GlueAppBase::StructureListener::valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index)
{
    const Transmitter::ScopedHoldRelease release (transmitter);

    // The parent listener reports this removal too. Whichever call comes second finds the root
    // unchanged and returns.
    if (child == appTree)
        followAppTree();
    else if (parent == owner.rootTree && child.hasType (Id::dev))
        liveness.post ([this] { announceDevices(); });
    else if (parent.hasType (Id::dev))
        owner.deviceRemoved (child);
    else if (parent.hasType (Id::Apps))
        owner.appRemoved (child);

    if (owner.shouldForwardChange (parent))
        owner.valueTreeChildRemoved (parent, child, index);
}

void GlueAppBase::StructureListener::valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex)
{
    const Transmitter::ScopedHoldRelease release (transmitter);

    if (owner.shouldForwardChange (parent))
        owner.valueTreeChildOrderChanged (parent, oldIndex, newIndex);
}

void GlueAppBase::StructureListener::parentChanged()
{
    const Transmitter::ScopedHoldRelease release (transmitter);

    followAppTree();
    owner.valueTreeParentChanged (appTree);
}

}
