#include "platform/ConstructionLock.h"
#include "rack/processor/RackProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    const Vantor::Platform::ConstructionLock lock;
    return new Vantor::Rack::RackProcessor ({ .versionCode = JucePlugin_VersionCode });
}
