#include "host/link/VMRLStateMachine.h"
#include "host/processor/VantorMirelAudioProcessor.h"

#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    const Vantor::Platform::ConstructionLock lock;
    Vantor::Mirel::HostParts parts;
    parts.versionCode = JucePlugin_VersionCode;
    parts.makeDeviceLink = [] (auto& processor) { return std::make_unique<Vantor::Mirel::VMRLStateMachine> (processor); };
    return new Vantor::Mirel::VantorMirelAudioProcessor (parts);
}
