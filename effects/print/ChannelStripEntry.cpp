/*
 * Creates the channel strip processor for the host and passes null as its second argument; the
 * construction lock is held until the function returns.
 */
#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    const Vantor::Platform::ConstructionLock lock;
    return new Vantor::VantorChannelStripAudioProcessor ({ .name = JucePlugin_Name, .version = JucePlugin_VersionString }, nullptr);
}
