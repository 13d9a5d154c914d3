#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    return new Vantor::VantorChannelStripAudioProcessor ({ JucePlugin_Name, VANTOR_PRINT_BUILD != 0 });
}
