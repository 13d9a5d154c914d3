#pragma once

#include "glue/device/DeviceDescription.h"
#include "host/processor/ChannelReference.h"
#include "host/processor/EffectsChannel.h"
#include "host/processor/HostedPlugin.h"
#include "host/processor/LoadFailure.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** All that the views know of their plug-in instance. In a window it is a ProcessorModel; tests and the gallery have a fixture.

    A change message means that the device, the link, its state or the loaded effects may be others: views then read again
    what they show, and leave alone what is the same. Message thread.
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
    /** The interface that is followed, or a copy of the one that has gone. Invalid when there is neither. */
    virtual juce::ValueTree getDeviceTree() const = 0;
    virtual bool isRealSupportedDevice() const = 0;
    virtual const DeviceDescription& getDeviceDescription() const = 0;

    /** The interface's input with this index; invalid when there is none. */
    juce::ValueTree getInput (int index) const;

    //==============================================================================
    /** While a question is open, this is still the old link. */
    ChannelReference getLink() const;

    virtual bool isChangingLink() const = 0;

    /** Asks for a link, or for none. Questions may follow. */
    virtual void linkChannel (ChannelReference) = 0;

    virtual bool isChannelAvailable (ChannelReference) const = 0;

    /** Whether another instance is linked to the channel. */
    virtual bool isChannelLinked (ChannelReference) const = 0;

    //==============================================================================
    EffectsChannel getEffectsChannel() const { return EffectsChannel (getAppTree()); }

    /** The rack in force. */
    juce::ValueTree getRack (Rack rack) const { return getEffectsChannel().getRack (rack); }

    /** Frames an exchange of many slots: true before it, false after it. */
    virtual void applyTransitionState (bool isInTransition) = 0;

    virtual juce::Array<juce::PluginDescription> getInstalledEffects() const = 0;

    /** The plug-in that runs for a slot; null while there is none. */
    virtual HostedPlugin::Ptr getPlugin (Rack, int slotIndex) const = 0;
    virtual LoadFailure getLoadFailure (Rack, int effectType) const = 0;

    //==============================================================================
    /** Before and after the monitor rack. */
    enum class Trim
    {
        input,
        output
    };

    virtual void setTrim (Trim, float db) = 0;
    virtual void beginTrimGesture (Trim) = 0;
    virtual void endTrimGesture (Trim) = 0;

    /** Of the plug-in's sound: 1 or 2. */
    virtual int getNumChannels() const = 0;

    /** The highest level behind a trim since the last call, as a linear gain. */
    virtual float takePeak (Trim, int channel) = 0;
};

}
