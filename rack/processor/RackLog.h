#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

/** The log for support, which all racks in a process share. Any thread but the audio thread. */
namespace Vantor::Rack
{

/** Selects the log file for this DAW and plug-in format. Shortens it to 128 KiB, and writes a header. */
void openLog (juce::AudioProcessor::WrapperType);

/** Appends a line to the log. Before openLog was called, messages go to the debug output. */
void writeLog (const juce::String& message);

}
