/*
 * Builds the settings tree of one application instance and checks the parts that others look up in
 * it: the type made from name and instance, the process and version numbers, the caller's own
 * properties, and the logging channels with their defaults.
 */
#include "glue/tree/GlueAppSettings.h"

#include "glue/tree/Identifiers.h"
#include "platform/Process.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (GlueAppSettings, identifyTheInstanceAndItsLogging)
{
    const juce::ValueTree effectChannel (Id::FX);
    const auto settings = makeGlueAppSettings ("Meter", 0x010203, { { Id::selectedDevice, "dev1" } }, { effectChannel }, "VST3-{1}");

    EXPECT_EQ (settings.getType().toString(), "Meter-VST3-{1}");
    EXPECT_EQ (static_cast<int> (settings[Id::pid]), Platform::processId());
    // 0x010203 as a decimal number: 65536 + 2 * 256 + 3.
    EXPECT_EQ (static_cast<int> (settings[Id::version]), 66051);
    EXPECT_EQ (static_cast<int> (settings[Id::treeVersion]), 1);
    EXPECT_EQ (settings[Id::selectedDevice].toString(), "dev1");
    // Trees compare by node, so the caller's child must have been added itself and not as a copy.
    // It comes after the logging node.
    EXPECT_EQ (settings.getChild (1), effectChannel);

    const auto logging = settings.getChild (0);
    ASSERT_EQ (logging.getType(), Id::Logging);

    struct
    {
        juce::Identifier channel;
        int level, method;
    } const rows[] = {
        { Id::logGeneric, 2, 1 },
        { Id::logMessageTX, 0, 0 },
        { Id::logMessageRX, 0, 0 },
        { Id::logCommand, 2, 4 },
    };

    // Goes by position, so the order of the channels is fixed too.
    for (int i = 0; i < 4; ++i)
    {
        EXPECT_EQ (logging.getChild (i).getType(), rows[i].channel);
        EXPECT_EQ (static_cast<int> (logging.getChild (i)[Id::logLevel]), rows[i].level);
        EXPECT_EQ (static_cast<int> (logging.getChild (i)[Id::logMethod]), rows[i].method);
    }
}

}
