#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** The node with which an instance of the host plug-in enters the device state, with an effects channel of its own.

    Inside the control application its name ends in the instance's number, which tells the mixer channel that it serves; it is
    free again after releaseInstanceNumber. Elsewhere the name holds a GUID. While the message manager is locked.
*/
juce::ValueTree makeHostSettings (int versionCode, juce::AudioProcessor::WrapperType);
int getInstanceNumber (const juce::ValueTree& settings, juce::AudioProcessor::WrapperType);
void releaseInstanceNumber (const juce::ValueTree& settings, juce::AudioProcessor::WrapperType);

}
