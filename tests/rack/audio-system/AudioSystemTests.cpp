#include "rack/audio-system/PairName.h"
#include "rack/audio-system/properties/AudioPropertyChangeHandler.h"
#include "tests/rack/support/StandInService.h"

#include <gtest/gtest.h>

namespace Vantor::Rack::Test
{

TEST (AudioSystemProperties, areMadeOnceAndAreMissingWhereTheServiceFails)
{
    StandInInterface device;
    const PropertyAddress fader { .selector = Selector::mixerFaderLevel, .element = 0x10003, .scope = 1 };

    // The order matters: as long as the address has no property, the wrong type throws. Once it
    // has been made as a double, asking for a bool gives nullptr.
    EXPECT_THROW (device.getProperty<bool> (fader), AudioException);
    EXPECT_EQ (device.getProperty<double> (fader), device.channel (2).getMixerFaderLevelProperty());
    EXPECT_EQ (device.getProperty<bool> (fader), nullptr);

    EXPECT_EQ (device.channel (2).getMixerSoloProperty()->address.element, 3) << "one solo for all mixes";
    EXPECT_EQ (readProperty (device.channel (5).getPhantomPowerProperty()), std::nullopt);
    EXPECT_EQ (Selector::rackConfiguration, 0x44535030);
}

TEST (AudioSystemProperties, callNoHandlerAfterItsEnd)
{
    auto property = std::make_unique<StandInProperty<bool>> (PropertyAddress(), false);
    std::unique_ptr<AudioPropertyChangeHandler> handlers[2];
    int numCalls = 0;

    // Whichever is called first ends the other.
    for (const auto i : { 0, 1 })
    {
        handlers[i] = std::make_unique<AudioPropertyChangeHandler>();
        // The index is copied, since the loop is over when the handler is called.
        handlers[i]->listenTo (property.get(), [&, i] { handlers[1 - i].reset(); });
        handlers[i]->listenTo (property.get(), [&] { ++numCalls; });
    }

    property->setValue (true);
    EXPECT_EQ (numCalls, 0);
    property->report (false);
    property->report (true);
    // The first report reaches one handler, which ends the other and counts 1; the second report
    // makes it 2. A call to the ended handler would make it 3.
    EXPECT_EQ (numCalls, 2);

    // Left to the scope, the handlers would end first, being declared later.
    property.reset(); // before the handler that is left
}

TEST (PairName, saysOnlyOnceWhatTheNamesShare)
{
    struct Case
    {
        const char *first, *second, *pair;
    };

    // 10 and 11 stay whole although they share a digit. The numbers of eleven digits are too large
    // for an int of 32 bits, and there the last digit is enough.
    for (const auto& row : { Case { .first = "Analog In 1", .second = "Analog In 2 ", .pair = "Analog In 1-2" },
                             Case { .first = "Input 10", .second = "Input 11", .pair = "Input 10-11" },
                             Case { .first = "Mic 1 L", .second = "Mic 1 R", .pair = "Mic 1 L-R" },
                             Case { .first = "1 L", .second = "1 R", .pair = "1 L-1 R" },
                             Case { .first = "In 30000000001", .second = "In 30000000002", .pair = "In 30000000001-2" },
                             Case { .first = "Bass", .second = "Keys 2", .pair = "Bass-Keys 2" },
                             Case { .first = "Mic 1 ", .second = "", .pair = "Mic 1" } })
        EXPECT_EQ (makePairName (row.first, row.second), row.pair);
}

}
