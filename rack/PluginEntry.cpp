#include "platform/ConstructionLock.h"
#include "rack/editor/RackEditor.h"
#include "rack/processor/RackProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    using namespace Vantor;

    const Platform::ConstructionLock lock;
    return new Rack::RackProcessor ({ .makeEditor = [] (auto& rack) { return std::make_unique<Rack::RackEditor> (rack); },
                                      .versionCode = JucePlugin_VersionCode,
                                      .version = JucePlugin_VersionString });
}
