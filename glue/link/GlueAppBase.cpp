#include "glue/link/GlueAppBase.h"

#include "glue/link/StructureListener.h"
#include "glue/tree/Identifiers.h"

#include <utility>

namespace Vantor
{

GlueAppBase::GlueAppBase (juce::ValueTree applicationTree, juce::String path)
    : appTree (std::move (applicationTree)),
      attachmentPath (std::move (path)),
      structureListener (std::make_unique<StructureListener> (*this))
{
    JUCE_ASSERT_MESSAGE_MANAGER_IS_LOCKED

    firstLook = std::make_unique<ScopedTimer> (50, ScopedTimer::Repeat::once, [this]
                                               {
        const auto top = appTree.getRoot();
        setRoot (top == appTree ? juce::ValueTree() : top); });
}

GlueAppBase::~GlueAppBase()
{
    JUCE_ASSERT_MESSAGE_MANAGER_IS_LOCKED
}

void GlueAppBase::setRoot (const juce::ValueTree& newRoot)
{
    const auto isFirst = newRoot.isValid() && ! root.isValid();

    if (newRoot.isValid() && newRoot == root)
        return;

    root = newRoot;
    rootTreeChanged();

    if (isFirst)
    {
        juce::MessageManager::callAsync ([self = juce::WeakReference<GlueAppBase> (this)]
                                         {
            if (self != nullptr)
                self->announceDevices(); });
    }
}

void GlueAppBase::announceDevices()
{
    const auto devices = root.getChildWithName (Id::dev);

    for (int i = 0; i < devices.getNumChildren(); ++i)
        deviceAdded (devices.getChild (i));
}

void GlueAppBase::updateRoot()
{
    structureListener->updateRoot();
}

bool GlueAppBase::shouldForwardChange (const juce::ValueTree& changed) const
{
    if (! restrictsToOwnAppTree (changed) || ! appTree.getParent().isValid())
        return true;

    auto area = appTree.getParent();

    while (area.isValid() && ! area.hasType (Id::Apps) && ! area.hasType (Id::dev))
        area = area.getParent();

    return ! area.isValid() || ! changed.isAChildOf (area) || changed == appTree || changed.isAChildOf (appTree);
}

bool GlueAppBase::restrictsToOwnAppTree (const juce::ValueTree&) const { return true; }

void GlueAppBase::setWantsMeterData (bool shouldWant) noexcept
{
    meterDataWanted = shouldWant;
}

void GlueAppBase::sendCommand (const juce::String&) {}
void GlueAppBase::setCommandCallback (std::function<void (juce::String)>) {}
void GlueAppBase::meterDataReceived (const juce::Identifier&, const MeterRecord*, std::size_t) {}
void GlueAppBase::glueConnectionLost() {}
void GlueAppBase::rootTreeChanged() {}
void GlueAppBase::deviceAdded (juce::ValueTree) {}
void GlueAppBase::deviceRemoved (juce::ValueTree) {}
void GlueAppBase::appAdded (juce::ValueTree) {}
void GlueAppBase::appRemoved (juce::ValueTree) {}
void GlueAppBase::selectDevice (const juce::String&) {}

}
