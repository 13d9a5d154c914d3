#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

/** The one log of all racks in a process, for support. Any thread but the audio thread. */
namespace Vantor::Rack
{

/** Makes the file for this DAW and format the current one: shortens it to 128 KiB, and begins with a banner. */
void openLog (juce::AudioProcessor::WrapperType);

/** Before a log is open the message goes to the debug output. */
void writeLog (const juce::String& message);

}
