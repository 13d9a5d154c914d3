#include "host/link/VMRLStateMachine.h"
#include "host/loading/RackLoader.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "host/rack-view/VantorMirelAudioProcessorEditor.h"
#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    using namespace Vantor;

    const Platform::ConstructionLock lock;
    Mirel::HostParts parts;
    parts.versionCode = JucePlugin_VersionCode;
    parts.makeDeviceLink = [] (auto& processor) { return std::make_unique<Mirel::VMRLStateMachine> (processor); };
    parts.makeEffectLoader = [] (auto& processor) { return std::make_unique<Mirel::RackLoader> (processor); };
    parts.makeEditor = [] (auto& processor) { return std::make_unique<Mirel::VantorMirelAudioProcessorEditor> (processor); };
    return new Mirel::VantorMirelAudioProcessor (parts);
}
