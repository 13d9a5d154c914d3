#include "kit/effect/EffectNode.h"

#include "glue/tree/GlueAppSettings.h"
#include "glue/tree/Identifiers.h"
#include "platform/Guid.h"

namespace Vantor
{

namespace
{

/** Packs a version into a number: "3.2.2" becomes 0x030202. */
int versionCode (const juce::String& version)
{
    int code = 0;

    for (const auto& part : juce::StringArray::fromTokens (version, ".", {}))
        code = (code << 8) + part.getIntValue();

    return code;
}

juce::String updateFeed (const juce::String& path)
{
    const juce::String server (VANTOR_UPDATE_SERVER);
    return server.isNotEmpty() ? server + "/" + path + "/appcast.xml" : juce::String();
}

}

juce::ValueTree makeEffectNode (const EffectDescription& description, const EffectBuild& build, juce::AudioProcessor::WrapperType format)
{
    const auto instanceText = juce::AudioProcessor::getWrapperTypeDescription (format) + juce::String ("-") + Platform::createGuidText();

    return makeGlueAppSettings (build.name, versionCode (build.version),
                                { { Id::appFilePath, build.library.getFullPathName() }, { Id::sparkleAppcastURL, updateFeed (description.updatePath) } },
                                {}, instanceText);
}

}
