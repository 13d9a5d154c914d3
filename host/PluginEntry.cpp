#include "host/processor/VantorMirelAudioProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    Vantor::Mirel::HostParts parts;
    parts.versionCode = JucePlugin_VersionCode;
    return new Vantor::Mirel::VantorMirelAudioProcessor (parts);
}
