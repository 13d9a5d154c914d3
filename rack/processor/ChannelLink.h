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

/** Links a rack to a channel of the first interface: mirrors the rack into it, and follows its controls (docs/rack.md).
    Without an audio system there is no interface, and all of this does nothing. Message thread.
*/
class ChannelLink final : private FennickOstrelAudioSystemListener,
                          private juce::Timer
{
public:
    ChannelLink (RackProcessor&, const RackParts&);

    /** The rack calls these two while it is whole. */
    void start();
    void stop();

    //==============================================================================
    // For the window.

    bool hasDevices() const noexcept { return ! devices.empty(); }
    bool getDeviceFlag() const noexcept { return deviceFlag; }
    const std::vector<ChannelChoice>& getChannelChoices() const noexcept { return channelChoices; }

    /** Null while the rack is not linked. The topic `channelChoices` is sent before a channel ends. */
    AudioChannel* getConnectedChannel() const noexcept { return connectedChannel; }

    /** Nothing unless the rack is linked to a channel of the first interface. */
    std::optional<int> getConnectedChannelIndex() const;

    /** A person's choice, which changes the project: the index of a channel, or ChannelChoice::none. */
    void chooseChannel (int channelIndex);

    //==============================================================================
    // For the rack.

    /** A channel that another rack has is refused, and this rack is then linked to none. */
    void setConnectedChannel (bool shouldLink, int channelIndex);
    void connectToStoredChannel();
    void rebuildChannelChoices();

    /** Each does nothing while the rack is not linked. */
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
    void letGo();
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
