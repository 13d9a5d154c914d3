/*
 * Keeps an application's own tree and the listener that follows the shared one, decides which
 * changes concern the application, and counts the applications that want meter data.
 * setTransmitter needs the listener, so it must come before stopFollowing, which deletes it. The
 * hooks do nothing here, so a derived class overrides just those it needs.
 */
#include "glue/link/GlueAppBase.h"

#include "glue/link/StructureListener.h"
#include "glue/tree/Identifiers.h"

#include <utility>

namespace Vantor
{

namespace
{

std::atomic<int> numWantingMeterData { 0 };

}

GlueAppBase::GlueAppBase (juce::ValueTree applicationTree, juce::String path)
    : appTree (std::move (applicationTree)),
      attachmentPath (std::move (path)),
      structureListener (std::make_unique<StructureListener> (*this))
{
    JUCE_ASSERT_MESSAGE_MANAGER_IS_LOCKED
}

GlueAppBase::~GlueAppBase()
{
    JUCE_ASSERT_MESSAGE_MANAGER_IS_LOCKED
    setWantsMeterData (false);
}

void GlueAppBase::setTransmitter (Transmitter& transmitter)
{
    structureListener->transmitter = &transmitter;
}

void GlueAppBase::stopFollowing()
{
    structureListener.reset();
    rootTree = {};
}

bool GlueAppBase::shouldForwardChange (const juce::ValueTree& changed) const
{
    if (! restrictsToOwnAppTree (changed) || ! appTree.getParent().isValid())
        return true;

    auto area = appTree.getParent();

    // The area is the nearest Apps or dev node above the application's tree.
    while (area.isValid() && ! area.hasType (Id::Apps) && ! area.hasType (Id::dev))
        area = area.getParent();

    // Below the area only the application's own tree passes. The area node itself passes too, as
    // does everything outside it.
    return ! area.isValid() || ! changed.isAChildOf (area) || changed == appTree || changed.isAChildOf (appTree);
}

bool GlueAppBase::restrictsToOwnAppTree (const juce::ValueTree&) const { return true; }

void GlueAppBase::setWantsMeterData (bool shouldWant) noexcept
{
    // This counts changes of the flag, not calls: asking twice adds 1, and the destructor's false
    // takes back just what was added.
    if (meterDataWanted.exchange (shouldWant) != shouldWant)
        numWantingMeterData += shouldWant ? 1 : -1;
}

bool GlueAppBase::anyoneWantsMeterData() noexcept
{
    return numWantingMeterData > 0;
}

void GlueAppBase::sendCommand (const juce::String&) {}
void GlueAppBase::setCommandCallback (std::function<void (juce::String)>) {}
void GlueAppBase::meterDataReceived (const juce::Identifier&, const MeterReading*, std::size_t) {}
void GlueAppBase::glueConnectionLost() {}
void GlueAppBase::rootTreeChanged() {}
void GlueAppBase::devicesReplaced() {}
void GlueAppBase::deviceAdded (juce::ValueTree) {}
void GlueAppBase::deviceRemoved (juce::ValueTree) {}
void GlueAppBase::appAdded (juce::ValueTree) {}
void GlueAppBase::appRemoved (juce::ValueTree) {}
void GlueAppBase::selectDevice (const juce::String&) {}

}
