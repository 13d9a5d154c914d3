#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** Creates the node that represents a VantorMirel instance in the device state, with its own effects channel.

    Inside the control application the node's name ends in the instance number, which selects the mixer channel that it
    serves and is free again after releaseInstanceNumber. Elsewhere the name holds a GUID. The message manager must be
    locked.
*/
juce::ValueTree makeHostSettings (int versionCode, juce::AudioProcessor::WrapperType);
int getInstanceNumber (const juce::ValueTree& settings, juce::AudioProcessor::WrapperType);
void releaseInstanceNumber (const juce::ValueTree& settings, juce::AudioProcessor::WrapperType);

}
