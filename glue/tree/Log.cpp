#include "glue/tree/Log.h"

#include "glue/tree/Identifiers.h"

#include <atomic>
#include <iostream>
#include <stdexcept>

namespace Vantor::Log
{

namespace
{

constexpr unsigned builtInGenericMethod = 6;

struct ChannelSettings
{
    unsigned method = discard;
    int minimumLevel = 0;
};

// These are constant-initialised, so that constructors of other static objects can log.
std::atomic<ChannelSettings> channels[] = {
    ChannelSettings { builtInGenericMethod, 0 },
    ChannelSettings {},
    ChannelSettings {},
    ChannelSettings {},
};

std::atomic<void (*) (const juce::String&)> customOutputFunction { nullptr };

bool passes (ChannelSettings settings, LogLevel::level level)
{
    if (settings.method == builtInGenericMethod)
        return true;

    return settings.method != discard && level >= LogLevel::info && level >= settings.minimumLevel;
}

void output (unsigned method, const juce::String& text, LogLevel::level level)
{
    const auto isBuiltIn = method == builtInGenericMethod;

    if (method == standardError || (isBuiltIn && level >= LogLevel::error))
        std::cerr << text;
    else if (method == standardOutput || isBuiltIn)
        std::cout << text;

    if (method == customOutput || method == customOutputAndJuceLogger)
        if (auto* function = customOutputFunction.load())
            function (text);

    if (method == juceLogger || method == customOutputAndJuceLogger || isBuiltIn)
        juce::Logger::writeToLog (text);
}

}

void write (Channel channel, const juce::String& text, LogLevel::level level)
{
    const auto settings = channels[channel].load();

    if (passes (settings, level))
        output (settings.method, text, level);
}

void write (Channel channel, const std::function<juce::String()>& buildText, LogLevel::level level)
{
    const auto settings = channels[channel].load();

    if (passes (settings, level))
        output (settings.method, buildText(), level);
}

void writeGeneric (const juce::String& text) { write (generic, text, LogLevel::info); }
void writeGenericError (const juce::String& text) { write (generic, text, LogLevel::error); }
void writeReceived (const juce::String& text) { write (messageRX, text, LogLevel::info); }

void configureChannel (unsigned channel, unsigned method, int minimumLevel)
{
    if (channel >= std::size (channels))
        return;

    if (method > customOutputAndJuceLogger)
        throw std::logic_error ("newFunc undefined !");

    channels[channel] = ChannelSettings { method, minimumLevel };
}

void applyLoggingSettings (const juce::ValueTree& loggingNode)
{
    const juce::Identifier* const nodes[] = { &Id::logGeneric, &Id::logMessageTX, &Id::logMessageRX, &Id::logCommand };

    for (unsigned channel = 0; channel < std::size (nodes); ++channel)
    {
        const auto node = loggingNode.getChildWithName (*nodes[channel]);

        if (! node.hasProperty (Id::logMethod) || ! node.hasProperty (Id::logLevel))
            continue;

        try
        {
            const auto method = static_cast<int> (node[Id::logMethod]);
            configureChannel (channel, static_cast<unsigned> (method), static_cast<int> (node[Id::logLevel]));
        }
        catch (const std::exception& error)
        {
            writeGenericError (juce::String (error.what()) + "\n");
        }
    }
}

void setCustomOutput (void (*function) (const juce::String&))
{
    customOutputFunction = function;
}

}
