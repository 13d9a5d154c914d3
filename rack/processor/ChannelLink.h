#pragma once

#include "rack/audio-system/AudioChannel.h"
#include "rack/audio-system/FennickOstrelAudioSystemListener.h"
#include "rack/audio-system/programs/DspProgramUploader.h"
#include "rack/audio-system/properties/AudioPropertyChangeHandler.h"
#include "rack/processor/ChannelChoices.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>
#include <optional>
#include <vector>

namespace Vantor::Rack
{

class RackProcessor;
struct RackParts;

/** Links a rack to a channel of the first interface (docs/rack.md): sends the rack's state to it, and keeps the rack's
    parameters and the channel's controls equal. Without an AudioSystem it does nothing. RackProcessor owns it. Message
    thread.
*/
class ChannelLink final : private FennickOstrelAudioSystemListener,
                          private juce::Timer
{
public:
    ChannelLink (RackProcessor&, const RackParts&);

    /** Called by the rack's constructor and destructor, while all its members exist. */
    void start();
    void stop();

    //==============================================================================
    // For the window.

    bool hasDevices() const noexcept { return ! devices.empty(); }
    bool getDeviceFlag() const noexcept { return deviceFlag; }
    const std::vector<ChannelChoice>& getChannelChoices() const noexcept { return channelChoices; }

    /** Returns the linked channel, or null. Before a channel is deleted, the topic `channelChoices` is sent. */
    AudioChannel* getConnectedChannel() const noexcept { return connectedChannel; }

    /** Returns nothing unless the rack is linked to a channel of the first interface. */
    std::optional<int> getConnectedChannelIndex() const;

    /** Links the channel that a person has chosen, or none for ChannelChoice::none. This changes the project. */
    void chooseChannel (int channelIndex);

    //==============================================================================
    // For the rack.

    /** Links or unlinks a channel. If another rack is linked to that channel, this rack is then linked to none. */
    void setConnectedChannel (bool shouldLink, int channelIndex);
    void connectToStoredChannel();
    void rebuildChannelChoices();

    /** These functions do nothing while the rack is not linked. */
    void pushDspConfigToHardware();
    void sendPartialStateToHardware (const EncodableDictionary&);
    void sendParameterToHardware (const juce::AudioProcessorParameter&);

private:
    std::shared_ptr<AudioSystem> getAudioSystem() override { return audioSystem; }
    void devicesAdded (const Devices& added, const Devices& all) override;
    void devicesRemoved (const Devices& removed, const Devices& all) override;
    void devicesChanged (const Devices& all) override;
    void timerCallback() override;

    AudioDevice* getDevice() const noexcept { return devices.empty() ? nullptr : devices.front(); }
    void followDevice();
    void link (int channelIndex);
    void unlink();
    void forgetChannel();
    void followChannel();
    void restoreFromChannel();
    void onDspConfigChanged (AudioChannel&);
    void processDSPChangesFromHardware();

    template <typename Function>
    void forEachMirroredControl (Function&&);

    RackProcessor& rack;
    const std::shared_ptr<AudioSystem> audioSystem;
    const DspProgramUploader programs;

    Devices devices;
    bool deviceFlag = false;
    std::vector<ChannelChoice> channelChoices = listChannelChoices (nullptr, false);
    AudioChannel* connectedChannel = nullptr;

    AudioPropertyChangeHandler deviceHandler, channelHandler;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelLink)
};

}
