/*
 * Creates the compressor for JUCE's plug-in wrapper, which then owns it.
 */
#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    // Held until the processor is fully constructed.
    const Vantor::Platform::ConstructionLock lock;
    return new Vantor::BrannicAudioProcessor ({ .name = JucePlugin_Name, .version = JucePlugin_VersionString }, Vantor::makeSound);
}
