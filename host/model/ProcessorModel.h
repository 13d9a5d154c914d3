#pragma once

#include "host/model/HostModel.h"
#include "host/model/ModelWatch.h"

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;
class VMRLStateMachine;

/** The HostModel of a running instance, owned by its window. It forwards the processor's change messages. */
class ProcessorModel final : public HostModel
{
public:
    ProcessorModel (VantorMirelAudioProcessor&, VMRLStateMachine&);

    juce::ValueTree getAppTree() const override;

    juce::ValueTree getDeviceTree() const override;
    bool isRealSupportedDevice() const override;
    const DeviceDescription& getDeviceDescription() const override;

    bool isChangingLink() const override;
    void linkChannel (ChannelReference) override;
    bool isChannelAvailable (ChannelReference) const override;
    bool isChannelLinked (ChannelReference) const override;

    void applyTransitionState (bool isInTransition) override;
    juce::Array<juce::PluginDescription> getInstalledEffects() const override;
    HostedPlugin::Ptr getPlugin (Rack, int slotIndex) const override;
    LoadFailure getLoadFailure (Rack, int effectType) const override;

    void setTrim (Trim, float db) override;
    void beginTrimGesture (Trim) override;
    void endTrimGesture (Trim) override;
    int getNumChannels() const override;
    float takePeak (Trim, int channel) override;

private:
    juce::AudioProcessorParameter& getParameter (Trim) const;

    VantorMirelAudioProcessor& processor;
    VMRLStateMachine& machine;
    const ModelWatch processorWatch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ProcessorModel)
};

}
