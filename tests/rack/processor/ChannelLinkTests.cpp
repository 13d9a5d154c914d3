#include "kit/state/DictionaryBlob.h"
#include "tests/rack/support/RackFixture.h"
#include "tests/rack/support/StandInService.h"
#include "tests/support/MessagePump.h"

#include <gmock/gmock.h>

#include <thread>

namespace Vantor::Rack::Test
{

using testing::ElementsAre;
using Vantor::Test::deliverMessages;
using Vantor::Test::waitUntil;

class RackLink : public testing::Test
{
protected:
    RackParts parts (bool isInControlApplication = false) const
    {
        // Racks made from these parts share one service, so each can find a channel taken by
        // another.
        auto result = withGainEffects();
        result.isHostedInKestrel = isInControlApplication;
        result.audioSystem = service;
        return result;
    }

    const EncodableDictionary& lastWritten (int channel, std::int32_t selector) const
    {
        // There must have been a write before, as back() is undefined for an empty list. The cast
        // throws if something other than an encodable dictionary was written.
        return dynamic_cast<EncodableDictionary&> (*device.dictionary (channel, selector).written.back());
    }

    static const EncodableDictionary& effectIn (const EncodableDictionary& dictionary, size_t slot)
    {
        return dynamic_cast<EncodableDictionary&> (*dictionary.getArray ("FXArray")->elements.at (slot));
    }

    /** Each as "index name", in brackets when it can't be chosen. */
    static std::vector<juce::String> menuOf (const RackProcessor& processor)
    {
        std::vector<juce::String> menu;

        for (const auto& choice : processor.link.getChannelChoices())
        {
            const auto text = juce::String (choice.channelIndex) + " " + choice.name;
            menu.push_back (choice.isEnabled ? text : "(" + text + ")");
        }

        return menu;
    }

    // The order of these members matters. The rack's initialiser calls parts(), which needs the
    // service, and the interface is plugged in before the rack looks for it. Destruction runs the
    // other way, so the rack goes while both still exist.
    const Vantor::Test::TemporaryHome home;
    const std::shared_ptr<StandInService> service = std::make_shared<StandInService>();
    StandInInterface& device = service->plugIn();
    RackInDaw daw { parts() };
    RackProcessor& rack = daw.rack;
};

TEST_F (RackLink, offersTheChannelsThatCanRunEffects)
{
    EXPECT_THAT (menuOf (RackProcessor()), ElementsAre ("-1 None"));
    EXPECT_THAT (menuOf (rack), ElementsAre ("-1 None", "0 Analog In 1-2", "2 Analog In 3-4", "4 Analog In 5-6"));

    RackProcessor mono (parts());
    mono.setPlayConfigDetails (1, 1, 48000.0, 64);
    mono.prepareToPlay (48000.0, 64);
    mono.link.chooseChannel (1);

    // Two channels drop out of the menu for different reasons: channel 2 by its kind, channel 3
    // because it has no effects available. Channels 0 and 1 stay but can't be chosen, since the
    // mono rack's link to channel 1 takes up the pair.
    device.get<VantorChannelIsAnalogType> (2, Selector::analogKind).report (VantorChannelIsAnalogType { 3 });
    device.get<bool> (3, Selector::effectsAvailable).report (false);
    device.dictionary (1, Selector::rackConfiguration).notifyChangeHandlers();
    EXPECT_THAT (menuOf (mono), ElementsAre ("-1 None", "(0 Analog In 1)", "(1 Analog In 2)", "4 Analog In 5", "5 Analog In 6"));

    service->unplug();
    service->plugIn (std::make_unique<StandInInterface> ("VantorThunderboltDevice:Fennick2x4 "));
    EXPECT_THAT (menuOf (rack), ElementsAre ("-1 None"));
}

TEST_F (RackLink, mirrorsTheChainAndEveryChange)
{
    daw.add ({ 2 });
    daw.takeProjectChange();
    rack.link.chooseChannel (2);
    EXPECT_TRUE (daw.takeProjectChange());
    EXPECT_TRUE (device.channel (2).isLinked());
    EXPECT_TRUE (device.get<bool> (2, Selector::mixerVisible).onInterface);

    daw.add ({ 4 });
    // A change of the chain sends all of it, with coefficients for the effects but without the
    // proxies, which concern only the DAW.
    const auto& configuration = lastWritten (2, Selector::rackConfiguration);
    EXPECT_EQ (configuration.find ("Proxies"), nullptr);
    EXPECT_NE (effectIn (configuration, 1).getArray ("DSPCoreMonoCoefficients"), nullptr);

    daw.effect (1).setParameterValue (3, 2.0f, true);
    ASSERT_TRUE (waitUntil ([this] { return ! device.dictionary (2, Selector::effectUpdate).written.empty(); }));
    EXPECT_NE (effectIn (lastWritten (2, Selector::effectUpdate), 1).find ("DSPCoreMonoCoefficients"), nullptr);

    deliverMessages();
    // One edit makes one partial state, and its effect holds just the parameter that changed.
    ASSERT_EQ (device.dictionary (2, Selector::partialRackState).written.size(), 1u);
    EXPECT_EQ (effectIn (lastWritten (2, Selector::partialRackState), 1).getDictionary ("FXParameterDict")->entries.size(), 1u);

    rack.settings.setABState (true, true);
    EXPECT_TRUE (lastWritten (2, Selector::partialRackState).getBool ("ABState")->value);

    rack.link.chooseChannel (4);
    EXPECT_FALSE (device.channel (2).isLinked());
    EXPECT_EQ (rack.link.getConnectedChannelIndex(), 4);
}

TEST_F (RackLink, writesAutomationOnTheMessageThread)
{
    rack.link.chooseChannel (2);
    const auto& pan = device.get<double> (2, Selector::mixerPan);

    std::thread ([this] {
        rack.rackParameters.mixerPan = 32.0f;
        rack.rackParameters.outputTrim = -5.0f;
    }).join();

    // The thread has ended, yet nothing is written, because the message loop hasn't run since. The
    // wait below runs it. The trim goes out with the partial state and must be there by the time
    // the pan is.
    EXPECT_TRUE (pan.written.empty());
    ASSERT_TRUE (waitUntil ([&] { return ! pan.written.empty(); }));
    EXPECT_NEAR (pan.onInterface, 32.0, 0.001);
    EXPECT_EQ (lastWritten (2, Selector::partialRackState).getDouble ("outputTrim")->value, -5.0);
}

TEST_F (RackLink, followsTheChannel)
{
    daw.add ({ 2 });
    rack.link.chooseChannel (2);
    const auto& own = rack.rackParameters;

    auto& fader = device.get<double> (2, Selector::mixerFaderLevel);
    fader.report (-27.0);
    EXPECT_EQ (daw.toldValues[1], 0.5f);
    // The reported value is the only one in the list, so no second value, rounded by the
    // parameter's range, follows it to the interface.
    EXPECT_THAT (fader.written, ElementsAre (-27.0));

    auto& gain = device.get<double> (2, Selector::inputGain);
    gain.report (30.0);
    EXPECT_EQ (own.inputGain.get(), 30.0f);
    gain.report (-6.0);
    EXPECT_EQ (gain.onInterface, -6.0) << "it is not pulled back into the parameter's range";

    for (const auto selector : { Selector::mixerMute, Selector::mixerSolo, Selector::rackBypass })
        device.get<bool> (2, selector).report (true);

    EXPECT_TRUE (own.mixerMute.get() && own.mixerSolo.get() && own.bypass.get());

    EncodableDictionary changes;
    changes.setDouble ("Total DSP Load", 42.0);
    device.dictionary (2, Selector::partialRackState).report (changes.clone());
    EXPECT_EQ (rack.settings.getTotalDspLoad(), 42.0);
}

TEST_F (RackLink, refusesAChannelThatIsTakenOrNotThere)
{
    RackProcessor other (parts());
    other.link.chooseChannel (1);

    // Channels 0 and 1 belong to the pair the other rack holds, 6 is one past the last channel,
    // and -2 is no channel at all.
    for (const auto index : { 0, 1, 6, -2 })
    {
        // Starts from a working link, to show that a project with a channel that is refused ends
        // the old link instead of keeping it.
        rack.link.chooseChannel (4);
        auto project = rack.makeState();
        project->setInt ("Channel Index", index);
        daw.load (writeDictionary (*project));

        EXPECT_EQ (rack.link.getConnectedChannel(), nullptr) << index;
        EXPECT_FALSE (device.channel (4).isLinked());
    }
}

TEST_F (RackLink, letsAnUnpluggedInterfaceGoAndLinksAgainWhenItReturns)
{
    daw.add ({ 2 });
    rack.link.chooseChannel (2);

    service->plugIn();
    service->unplug (1);
    EXPECT_EQ (rack.link.getConnectedChannelIndex(), 2) << "that was another one";

    // Holds on to the interface that was removed, because the test goes on to use it through the
    // device reference.
    const auto unplugged = service->unplug();
    EXPECT_EQ (rack.link.getConnectedChannel(), nullptr);

    device.get<double> (2, Selector::mixerFaderLevel).report (-27.0);
    daw.effect (0).setParameterValue (1, 3.0f, false);
    deliverMessages();
    EXPECT_EQ (rack.rackParameters.mixerFader.get(), 0.0f);
    EXPECT_TRUE (device.dictionary (2, Selector::partialRackState).written.empty());

    // The rack remembers the channel it wants, so plugging in is enough to link it again, without
    // another choice.
    EXPECT_TRUE (service->plugIn().channel (2).isLinked());
}

TEST_F (RackLink, isKeptByAPresetAndEndsWithTheRack)
{
    daw.add ({ 2 });
    const auto preset = rack.makeState();

    {
        RackProcessor other (parts());
        other.link.chooseChannel (4);
        other.restorePreset (*preset, "One");
        // The preset brings its effects but no channel. The chain it brings is written to the
        // channel the rack already has.
        EXPECT_EQ (other.link.getConnectedChannelIndex(), 4);
        EXPECT_EQ (effectIn (lastWritten (4, Selector::rackConfiguration), 0).getInt ("FXIdentifier")->value, 2);
    }

    EXPECT_FALSE (device.channel (4).isLinked());
    // The rack is gone, so these reports must not reach a handler it left behind, which would run
    // on a destroyed object.
    device.get<bool> (4, Selector::channelFlag).report (true);
    device.get<bool> (4, Selector::mixerMute).report (true);
}

TEST_F (RackLink, bringsTheChainToARackInsideTheControlApplication)
{
    daw.add ({ 2, 4 });
    rack.link.chooseChannel (2);

    EncodableDictionary project;
    // The project holds a channel and no effects. The chain comes from what the first rack has
    // written to that channel, and here a channel in use is not refused.
    project.setInt ("Channel Index", 2);

    RackInDaw inside (parts (true));
    inside.load (writeDictionary (project));
    EXPECT_THAT (inside.getKinds(), ElementsAre (2, 4));

    rack.removeEffect (0);
    device.dictionary (2, Selector::rackConfiguration).notifyChangeHandlers();
    EXPECT_THAT (inside.getKinds(), ElementsAre (4));
}

}
