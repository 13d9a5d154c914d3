#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Test
{

/** Measures an effect's click in dB relative to a 50 Hz test tone, while a control jumps to each end of its range and
    back. The measure is how far a sample deviates from the line through the two before it; a step as large as the tone is
    0 dB.
*/
double clickDb (juce::AudioProcessor&, juce::AudioProcessorParameter&);

}
