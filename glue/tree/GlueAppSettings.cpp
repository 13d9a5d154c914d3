#include "glue/tree/GlueAppSettings.h"

#include "glue/tree/Identifiers.h"
#include "platform/Process.h"

namespace Vantor
{

namespace
{

juce::ValueTree logChannel (const juce::Identifier& type, int level, int method)
{
    return { type, { { Id::logLevel, level }, { Id::logMethod, method } } };
}

}

juce::ValueTree makeGlueAppSettings (const juce::String& productName,
                                     int packedVersion,
                                     const juce::NamedValueSet& extraProperties,
                                     const std::vector<juce::ValueTree>& extraChildren,
                                     const juce::String& instanceText)
{
    juce::ValueTree settings (productName + "-" + instanceText,
                              { { Id::pid, Platform::processId() }, { Id::version, packedVersion }, { Id::treeVersion, 1 } },
                              { { Id::Logging,
                                  {},
                                  { logChannel (Id::logGeneric, 2, 1),
                                    logChannel (Id::logMessageTX, 0, 0),
                                    logChannel (Id::logMessageRX, 0, 0),
                                    logChannel (Id::logCommand, 2, 4) } } });

    for (const auto& property : extraProperties)
        settings.setProperty (property.name, property.value, nullptr);

    for (const auto& child : extraChildren)
        settings.appendChild (child, nullptr);

    return settings;
}

}
