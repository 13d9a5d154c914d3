/*
 * Gives the host an Rtv2cAudioProcessor together with its sound maker, so the sound is set before
 * the construction lock is released.
 */
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "effects/tube-program-eq/Rtv2cSound.h"
#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    const Vantor::Platform::ConstructionLock lock;
    return new Vantor::Rtv2cAudioProcessor ({ .name = JucePlugin_Name, .version = JucePlugin_VersionString }, Vantor::makeSound);
}
