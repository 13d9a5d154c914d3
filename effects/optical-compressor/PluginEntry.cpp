/*
 * Creates the optical compressor together with its sound, for the host to own.
 */
#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "effects/optical-compressor/Vell5cSound.h"
#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    // Held until the constructor has finished, because the return value is built before the lock
    // is destroyed.
    const Vantor::Platform::ConstructionLock lock;
    return new Vantor::Vell5cAudioProcessor ({ .name = JucePlugin_Name, .version = JucePlugin_VersionString }, Vantor::makeSound);
}
