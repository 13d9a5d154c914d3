#include "rack/processor/RackLog.h"

#include <mutex>

namespace Vantor::Rack
{

namespace
{

/** Holds only the path. A static FileLogger would still exist when the framework looks for leaks. */
struct CurrentLog
{
    std::mutex mutex;
    juce::String path;
};

CurrentLog& currentLog()
{
    static CurrentLog log;
    return log;
}

juce::String describeHost (juce::AudioProcessor::WrapperType wrapper)
{
    const juce::String daw (juce::PluginHostType().getHostDescription());

    switch (wrapper)
    {
        case juce::AudioProcessor::wrapperType_VST:
        case juce::AudioProcessor::wrapperType_VST3:
        case juce::AudioProcessor::wrapperType_AudioUnit:
        case juce::AudioProcessor::wrapperType_AudioUnitv3:
        case juce::AudioProcessor::wrapperType_AAX:
            return daw + juce::AudioProcessor::getWrapperTypeDescription (wrapper);
        case juce::AudioProcessor::wrapperType_Standalone:
            return "Standalone";
        default:
            return daw;
    }
}

}

void openLog (juce::AudioProcessor::WrapperType wrapper)
{
    const auto file = juce::File::getSpecialLocation (juce::File::userApplicationDataDirectory)
                          .getChildFile ("VantorFXLogs")
                          .getChildFile ("VantorFX" + describeHost (wrapper) + ".txt");

    auto& log = currentLog();
    const std::lock_guard lock (log.mutex);
    const juce::FileLogger opener (file, {});
    log.path = file.getFullPathName();
}

void writeLog (const juce::String& message)
{
    auto& log = currentLog();
    const std::lock_guard lock (log.mutex);

    if (log.path.isEmpty())
        juce::Logger::outputDebugString (message);
    else if (juce::FileOutputStream stream (juce::File (log.path), 256); stream.openedOk())
        stream << message << juce::newLine;
}

}
