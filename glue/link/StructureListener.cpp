#include "glue/link/StructureListener.h"

#include "glue/tree/Identifiers.h"

#include <utility>

namespace Vantor
{

GlueAppBase::StructureListener::StructureListener (GlueAppBase& ownerToTell)
    : owner (ownerToTell), appTree (owner.appTree)
{
    listenTo (appTree);
}

GlueAppBase::StructureListener::~StructureListener()
{
    heard.removeListener (this);
}

void GlueAppBase::StructureListener::listenTo (const juce::ValueTree& tree)
{
    // Without its listener first, the tree would report being redirected.
    heard.removeListener (this);
    heard = tree;
    heard.addListener (this);
}

void GlueAppBase::StructureListener::updateRoot()
{
    const auto top = appTree.getRoot();

    if (top == heard)
        return;

    heard.removeListener (this);
    owner.setRoot (top == appTree ? juce::ValueTree() : top);
    listenTo (top);
}

void GlueAppBase::StructureListener::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    if (! owner.shouldForwardChange (tree))
        return;

    owner.valueTreePropertyChanged (tree, property);

    if (property == Id::selectedDevice && tree == appTree)
        owner.selectDevice (tree[property].toString());
}

void GlueAppBase::StructureListener::valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child)
{
    if (child != appTree && parent.hasType (Id::dev))
        announceLater (child, &GlueAppBase::deviceAdded);
    else if (child != appTree && parent.hasType (Id::Apps))
        announceLater (child, &GlueAppBase::appAdded);

    if (owner.shouldForwardChange (parent))
        owner.valueTreeChildAdded (parent, child);
}

void GlueAppBase::StructureListener::announceLater (juce::ValueTree child, void (GlueAppBase::*hook) (juce::ValueTree))
{
    juce::MessageManager::callAsync ([app = juce::WeakReference<GlueAppBase> (&owner), child, hook]
                                     {
        if (app != nullptr)
            (app.get()->*hook) (child); });
}

void GlueAppBase::StructureListener::valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index)
{
    if (child == appTree)
        updateRoot();
    else if (parent.hasType (Id::dev))
        owner.deviceRemoved (child);
    else if (parent.hasType (Id::Apps))
        owner.appRemoved (child);

    if (owner.shouldForwardChange (parent))
        owner.valueTreeChildRemoved (parent, child, index);
}

void GlueAppBase::StructureListener::valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex)
{
    if (owner.shouldForwardChange (parent))
        owner.valueTreeChildOrderChanged (parent, oldIndex, newIndex);
}

void GlueAppBase::StructureListener::valueTreeParentChanged (juce::ValueTree& tree)
{
    if (tree == appTree)
        updateRoot();

    owner.valueTreeParentChanged (tree);
}

void GlueAppBase::StructureListener::valueTreeRedirected (juce::ValueTree& tree)
{
    owner.valueTreeRedirected (tree);
}

}
