#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <atomic>
#include <cstddef>
#include <functional>
#include <memory>

namespace Vantor
{

class Transmitter;
struct MeterReading;

/** One participant in the device state that all plug-ins of a process share.

    It owns a small subtree, which the link attaches to the shared tree while there is one. The hooks below report what
    happens in the shared tree, always on the message thread.

    The message manager must be locked while an application is constructed or destroyed, since the shared tree changes
    then. Hooks called during construction don't reach the derived classes that are not constructed yet.
*/
class GlueAppBase : protected juce::ValueTree::Listener
{
public:
    /** The attachment path names the nodes, separated by slashes, below which the application's tree is attached. */
    GlueAppBase (juce::ValueTree applicationTree, juce::String attachmentPath);
    ~GlueAppBase() override;

    const juce::ValueTree& getAppTree() const noexcept { return appTree; }
    const juce::String& getAttachmentPath() const noexcept { return attachmentPath; }

    /** The root of the shared tree while the application's tree is attached to it, otherwise invalid. */
    const juce::ValueTree& getRootTree() const noexcept { return rootTree; }

    /** Sends a text command to the control application. */
    virtual void sendCommand (const juce::String& command);

    /** Sets the receiver of the commands that begin with "gl". A process has only one: the last that was set. */
    virtual void setCommandCallback (std::function<void (juce::String)> callback);

    /** Any thread. All applications of a process get meter data while at least one of them wants them. */
    void setWantsMeterData (bool shouldWant) noexcept;
    static bool anyoneWantsMeterData() noexcept;

    virtual void meterDataReceived (const juce::Identifier& meter, const MeterReading* readings, std::size_t numReadings);

    virtual void glueConnectionLost();

    /** The application's tree was attached to a shared tree, or lost it: see getRootTree. */
    virtual void rootTreeChanged();

    /** Called when the whole device list was replaced. deviceAdded follows for each device; removals are not reported. */
    virtual void devicesReplaced();

    virtual void deviceAdded (juce::ValueTree device);
    virtual void deviceRemoved (juce::ValueTree device);
    virtual void appAdded (juce::ValueTree application);
    virtual void appRemoved (juce::ValueTree application);

    /** Decides which changes of the shared tree reach the listener functions of this application: all but those
        in the subtrees of other applications.
    */
    virtual bool shouldForwardChange (const juce::ValueTree& changed) const;
    virtual bool restrictsToOwnAppTree (const juce::ValueTree& changed) const;

    /** Called when the control application asks this application to follow another device. */
    virtual void selectDevice (const juce::String& deviceName);

protected:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override {}
    void valueTreeChildAdded (juce::ValueTree&, juce::ValueTree&) override {}
    void valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree&, int) override {}
    void valueTreeChildOrderChanged (juce::ValueTree&, int, int) override {}
    void valueTreeParentChanged (juce::ValueTree&) override {}
    void valueTreeRedirected (juce::ValueTree&) override {}

    /** Sets the transmitter whose hold is released during hooks, so that their writes are sent. */
    void setTransmitter (Transmitter&);

    /** Stops all hook calls, and drops the root tree. */
    void stopFollowing();

private:
    class StructureListener;

    juce::ValueTree appTree;
    const juce::String attachmentPath;
    juce::ValueTree rootTree;
    std::atomic<bool> meterDataWanted { false };
    std::unique_ptr<StructureListener> structureListener;

    JUCE_DECLARE_NON_COPYABLE (GlueAppBase)
};

}
