#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Test
{

/** How loudly an effect clicks in dB, against the tone of 50 Hz that it plays, when a control jumps to either end of its range
    and back to where it was: by how much a sample is off the line through the two before it. A jump of the tone itself is 0 dB.
*/
double clickDb (juce::AudioProcessor&, juce::AudioProcessorParameter&);

}
