/*
 * Hands the host a new equaliser, which the caller then owns.
 */
#include "effects/modern-eq/SelvaneAudioProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    return new Vantor::SelvaneAudioProcessor ({ JucePlugin_Name, VANTOR_PRINT_BUILD != 0 });
}
