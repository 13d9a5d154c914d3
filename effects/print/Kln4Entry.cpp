/*
 * Gives the host a Kln4AudioProcessor without a sound maker, so the processor's constructor does
 * not call setSound.
 */
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "platform/ConstructionLock.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    const Vantor::Platform::ConstructionLock lock;
    return new Vantor::Kln4AudioProcessor ({ .name = JucePlugin_Name, .version = JucePlugin_VersionString }, nullptr);
}
