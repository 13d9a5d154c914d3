#include "host/loading/RackLoader.h"
#include "host/processor/VantorMirelAudioProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    using namespace Vantor::Mirel;

    HostParts parts;
    parts.versionCode = JucePlugin_VersionCode;
    parts.makeEffectLoader = [] (auto& processor) { return std::make_unique<RackLoader> (processor); };
    return new VantorMirelAudioProcessor (parts);
}
