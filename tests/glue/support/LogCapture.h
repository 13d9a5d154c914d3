#pragma once

#include "glue/tree/Log.h"

namespace Vantor::Test
{

/** Gathers what a log channel writes while this lives. One at a time. */
class LogCapture
{
public:
    explicit LogCapture (Log::Channel channelToHear)
        : channel (channelToHear)
    {
        text.clear();
        Log::setCustomOutput ([] (const juce::String& newText) { text += newText; });
        Log::configureChannel (channel, Log::customOutput, LogLevel::info);
    }

    ~LogCapture() { Log::configureChannel (channel, Log::discard, 0); }

    LogCapture (const LogCapture&) = delete;
    LogCapture& operator= (const LogCapture&) = delete;

    inline static juce::String text;

private:
    const Log::Channel channel;
};

}
