#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <functional>

namespace Vantor::LogLevel
{

enum level : int
{
    none = 0, // reaches the built-in generic output only
    info = 1,
    warning = 2,
    error = 3
};

}

/** Four process-wide log channels, which the control application switches by properties of the tree.

    Texts are written as they are, without a line end of their own. Until it is configured, the generic
    channel writes everything to the console and the framework's logger; the others discard.
    Functions without a note can be called on any thread but the audio thread.
*/
namespace Vantor::Log
{

enum Channel : unsigned
{
    generic = 0,
    messageTX = 1,
    messageRX = 2,
    command = 3
};

/** A channel's "logMethod". */
enum Method : unsigned
{
    discard = 0,
    juceLogger = 1,
    standardOutput = 2,
    standardError = 3,
    customOutput = 4,
    customOutputAndJuceLogger = 5
};

void write (Channel, const juce::String& text, LogLevel::level);

/** Builds the text only if the channel lets it pass. */
void write (Channel, const std::function<juce::String()>& buildText, LogLevel::level);

void writeGeneric (const juce::String& text);
void writeGenericError (const juce::String& text);
void writeReceived (const juce::String& text);

/** An unknown channel changes nothing. Throws std::logic_error for an unknown method. */
void configureChannel (unsigned channel, unsigned method, int minimumLevel);

/** Configures each channel that has a complete node below this "Logging" node. A bad method is reported on
    the generic channel, and leaves its own channel as it was.
*/
void applyLoggingSettings (const juce::ValueTree& loggingNode);

/** Sets the function that the custom output methods call. By default they write nothing. */
void setCustomOutput (void (*) (const juce::String&));

}
