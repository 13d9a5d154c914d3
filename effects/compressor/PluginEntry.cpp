#include "effects/compressor/BrannicAudioProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    return new Vantor::BrannicAudioProcessor ({ JucePlugin_Name, VANTOR_PRINT_BUILD != 0 });
}
