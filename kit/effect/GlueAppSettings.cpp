/*
 * Builds the value tree with which an effect instance describes itself: process, version, file,
 * update feed and log levels. The small helpers above the one public function each prepare a value
 * or a subtree for it.
 */
#include "kit/effect/GlueAppSettings.h"

#include "glue/tree/Identifiers.h"
#include "platform/Guid.h"
#include "platform/Process.h"

namespace Vantor
{

namespace
{

/** "3.2.2" is 0x030202. */
int versionCode (const juce::String& version)
{
    int code = 0;

    // Eight bits hold each part, so a part above 255 would spill into the one before it. "3.2"
    // gives 0x0302, a smaller number than "3.2.0" with 0x030200.
    for (const auto& part : juce::StringArray::fromTokens (version, ".", {}))
        code = (code << 8) + part.getIntValue();

    return code;
}

juce::ValueTree makeLogSettings (const juce::Identifier& type, int level, int method)
{
    return { type, { { Id::logLevel, level }, { Id::logMethod, method } } };
}

juce::String updateFeed (const juce::String& path)
{
    // Without a server the feed is an empty string, not a path without a host.
    const juce::String server (VANTOR_UPDATE_SERVER);
    return server.isNotEmpty() ? server + "/" + path + "/appcast.xml" : juce::String();
}

}

juce::ValueTree makeGlueAppSettings (const EffectDescription& description, const EffectBuild& build, juce::AudioProcessor::WrapperType format)
{
    // The GUID tells apart instances that share a process, and so a pid.
    return { build.name + "-" + juce::AudioProcessor::getWrapperTypeDescription (format) + "-" + Platform::createGuidText(),
             { { Id::pid, Platform::processId() },
               { Id::version, versionCode (description.version) },
               { Id::treeVersion, 1 },
               { Id::appFilePath, build.library.getFullPathName() },
               { Id::sparkleAppcastURL, updateFeed (description.updatePath) } },
             { { Id::Logging, {}, { makeLogSettings (Id::logGeneric, 2, 1), //
                                    makeLogSettings (Id::logMessageTX, 0, 0), makeLogSettings (Id::logMessageRX, 0, 0), makeLogSettings (Id::logCommand, 2, 4) } } } };
}

}
