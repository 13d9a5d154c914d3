#pragma once

#include "glue/device/DeviceDescription.h"
#include "host/processor/ChannelReference.h"
#include "host/processor/EffectsChannel.h"
#include "host/processor/HostedPlugin.h"
#include "host/processor/LoadFailure.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** Everything that the views know about their VantorMirel instance. The plug-in's window owns a ProcessorModel; tests and
    the gallery use a fixture.

    A change message means that the device, the link, its state or the loaded effects may have changed: views then read
    their data again and update only what differs. Message thread.
*/
class HostModel : public juce::ChangeBroadcaster
{
public:
    /** The instance's own node of the device state. */
    virtual juce::ValueTree getAppTree() const = 0;

    bool isInControlApplication() const;

    /** The values of "visibleTab". */
    enum Tab : int
    {
        preampTab,
        printTab,
        monitorTab,
        noTab
    };

    int getVisibleTab() const;

    //==============================================================================
    /** Returns the interface that the instance follows, or its last state after it was unplugged, or an invalid tree. */
    virtual juce::ValueTree getDeviceTree() const = 0;
    virtual bool isRealSupportedDevice() const = 0;
    virtual const DeviceDescription& getDeviceDescription() const = 0;

    /** Returns the interface's input with this index, or an invalid tree. */
    juce::ValueTree getInput (int index) const;

    //==============================================================================
    /** Returns the current link. While a question is open, that is still the old one. */
    ChannelReference getLink() const;

    virtual bool isChangingLink() const = 0;

    /** Requests a link to the channel, or an unlink for an empty reference. The user may be asked questions first. */
    virtual void linkChannel (ChannelReference) = 0;

    virtual bool isChannelAvailable (ChannelReference) const = 0;

    /** Whether another instance is linked to the channel. */
    virtual bool isChannelLinked (ChannelReference) const = 0;

    //==============================================================================
    EffectsChannel getEffectsChannel() const { return EffectsChannel (getAppTree()); }

    /** Returns the active rack of this kind: that of the linked input, or else the instance's own. */
    juce::ValueTree getRack (Rack rack) const { return getEffectsChannel().getRack (rack); }

    /** Tells the rules and the control application that a rack is being replaced: true before, and false afterwards. */
    virtual void applyTransitionState (bool isInTransition) = 0;

    virtual juce::Array<juce::PluginDescription> getInstalledEffects() const = 0;

    /** Returns the plug-in that plays in a slot, or null while none is loaded. */
    virtual HostedPlugin::Ptr getPlugin (Rack, int slotIndex) const = 0;
    virtual LoadFailure getLoadFailure (Rack, int effectType) const = 0;

    //==============================================================================
    /** The trims before and after the monitor rack. */
    enum class Trim
    {
        input,
        output
    };

    virtual void setTrim (Trim, float db) = 0;
    virtual void beginTrimGesture (Trim) = 0;
    virtual void endTrimGesture (Trim) = 0;

    /** The number of audio channels that the instance processes: 1 or 2. */
    virtual int getNumChannels() const = 0;

    /** Returns the highest level of a channel behind a trim since the last call, as a linear gain. */
    virtual float takePeak (Trim, int channel) = 0;
};

}
