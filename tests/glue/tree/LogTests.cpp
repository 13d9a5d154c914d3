/*
 * Sends log messages through Log and compares what arrives at each of its outputs. written() puts
 * catchers on standard output, standard error, the JUCE logger and the custom output, runs an
 * action and returns the text each one caught. The first test sets a channel by hand, the second
 * through a settings tree. Channel settings are shared state that outlasts a test, so each ends by
 * putting the channel it used on discard.
 */
#include "glue/tree/Log.h"

#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

// Outlives written(), which leaves its custom output installed when it returns.
juce::String customText;

struct JuceLogger : juce::Logger
{
    JuceLogger() { juce::Logger::setCurrentLogger (this); }
    ~JuceLogger() override { juce::Logger::setCurrentLogger (nullptr); }

    void logMessage (const juce::String& message) override { text += message; }

    juce::String text;
};

struct Written
{
    std::string standardOutput, standardError;
    juce::String juceLogger, customOutput;
};

Written written (const std::function<void()>& action)
{
    // The returned texts are copied before this logger is destroyed and takes itself off again.
    const JuceLogger logger;
    customText.clear();
    Log::setCustomOutput ([] (const juce::String& text) { customText += text; });
    testing::internal::CaptureStdout();
    testing::internal::CaptureStderr();
    action();
    return { testing::internal::GetCapturedStdout(), testing::internal::GetCapturedStderr(), logger.text, customText };
}

}

TEST (Log, writesWhereTheMethodSays)
{
    // Four messages are offered: "0" at level none, one at info, "2" at warning and "3" at error.
    // With the channel set to warning only the last two pass, hence "23". Method 0 drops them all,
    // and 5 feeds two outputs at once.
    struct
    {
        unsigned method;
        const char *standardOutput, *standardError, *juceLogger, *customOutput;
    } const rows[] = {
        { 0, "", "", "", "" },
        { 1, "", "", "23", "" },
        { 2, "23", "", "", "" },
        { 3, "", "23", "", "" },
        { 4, "", "", "", "23" },
        { 5, "", "", "23", "23" },
    };

    for (const auto& row : rows)
    {
        Log::configureChannel (Log::messageTX, row.method, LogLevel::warning);

        const auto result = written ([] {
            Log::write (Log::messageTX, "0", LogLevel::none);
            // A message can be given as a function that builds its text. It must not even be
            // called when the level is too low, so calling it is itself the failure.
            Log::write (
                Log::messageTX, [] { ADD_FAILURE() << "too low a level, yet built"; return juce::String(); }, LogLevel::info);
            Log::write (
                Log::messageTX, [] { return juce::String ("2"); }, LogLevel::warning);
            Log::write (Log::messageTX, "3", LogLevel::error);
        });

        EXPECT_EQ (result.standardOutput, row.standardOutput) << row.method;
        EXPECT_EQ (result.standardError, row.standardError) << row.method;
        EXPECT_EQ (result.juceLogger, row.juceLogger) << row.method;
        EXPECT_EQ (result.customOutput, row.customOutput) << row.method;
    }

    Log::configureChannel (Log::messageTX, Log::discard, 0);
}

TEST (Log, followsTheTreeUpToABadMethod)
{
    // Method 6 lies beyond the 0 to 5 tried above, and logCommand names a level but no method.
    // Neither may reach the custom output; method 4 of logMessageRX does.
    const juce::ValueTree logging (Id::Logging,
                                   {},
                                   { { Id::logMessageTX, { { Id::logLevel, 1 }, { Id::logMethod, 6 } } },
                                     { Id::logMessageRX, { { Id::logLevel, 1 }, { Id::logMethod, 4 } } },
                                     { Id::logCommand, { { Id::logLevel, 1 } } } });

    const auto result = written ([&] {
        Log::applyLoggingSettings (logging);
        Log::write (Log::messageTX, "TX", LogLevel::error);
        Log::write (Log::command, "command", LogLevel::error);
        Log::writeReceived ("RX");
    });

    EXPECT_EQ (result.customOutput, "RX");
    EXPECT_EQ (result.standardError, "newFunc undefined !\n") << "the generic channel's own settings";

    Log::configureChannel (Log::messageRX, Log::discard, 0);
}

}
