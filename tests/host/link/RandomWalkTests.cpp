#include "tests/host/link/LinkedInstance.h"

#include <gtest/gtest.h>

#include <array>

namespace Vantor::Mirel::Test
{

namespace
{

/** Two instances share two interfaces, while anything happens to them. Every text of effects is written once only, so that
    effects which turn up in the wrong place are noticed.
*/
class RandomWalk
{
public:
    void makeStep()
    {
        auto& instance = *instances[static_cast<size_t> (random.nextInt (2))];
        const auto before = getEffects();
        const auto ofInterfaces = getEffectsOfInterfaces();
        isHardwareWanted = getPreference (0) == 2 || getPreference (1) == 2;
        newEffects.clear();

        const auto isLinked = instance.getRack() != instance.getOwnRack();
        const std::array<bool, 2> wasAsking { instances[0]->machine.isChangingLink(), instances[1]->machine.isChangingLink() };
        event = makeEvent (instance);
        deliverMessages();
        ++numSteps;

        const auto after = getEffects();

        for (size_t i = 0; i < instances.size(); ++i)
        {
            const auto isActing = instances[i].get() == &instance;
            const auto isKept = after[i] == before[i] && ! (isActing && event == "recall" && ! isLinked && ! isHardwareWanted);
            const auto isFromInterface = isHardwareWanted && (isActing || wasAsking[i] || event == "replace the device") && ofInterfaces.contains (after[i]);
            EXPECT_TRUE (isKept || (isActing && after[i] == newEffects) || isFromInterface)
                << describe() << ": instance " << i << " had \"" << before[i] << "\" and has \"" << after[i] << "\"";

            expectSoundState (*instances[i]);
        }
    }

    /** However it was left, the machine comes to rest. */
    void expectRest()
    {
        for (auto& instance : instances)
        {
            instance->openWindow();

            for (int i = 0; i < 4 && instance->isAsked(); ++i)
                instance->answer (true);

            deliverMessages();
        }

        for (auto& instance : instances)
            EXPECT_FALSE (instance->machine.isChangingLink()) << describe();

        for (int device = 0; device < 2; ++device)
            for (int input = 0; input < 4 && isFollowed (device); ++input)
                EXPECT_EQ (static_cast<int> (state.getFxChannel (input, device)[Id::fxLinkCount]), countLinks (device, input))
                    << describe() << ", input " << input;
    }

private:
    juce::String describe() const { return "step " + juce::String (numSteps) + ", " + event; }

    int getPreference (int device) const { return state.getDevices().getChild (device)[Id::recallDeviceStatePreference]; }

    std::vector<juce::String> getEffects() const { return { instances[0]->getEffects(), instances[1]->getEffects() }; }

    juce::StringArray getEffectsOfInterfaces() const
    {
        juce::StringArray effects;

        for (int device = 0; device < 2; ++device)
            for (int input = 0; input < 4; ++input)
                effects.add (effectsIn (state.getRack (input, device)));

        return effects;
    }

    bool isFollowed (int device) const
    {
        return std::any_of (instances.begin(), instances.end(), [&] (const auto& instance) { return follows (*instance, device); });
    }

    bool follows (const LinkedInstance& instance, int device) const
    {
        return instance.processor.getSelectedDevice() == state.getDevices().getChild (device);
    }

    int countLinks (int device, int input) const
    {
        const auto isLinked = [&] (const auto& instance) {
            const auto link = decodeChannelReference (instance->getLinkValue());
            return follows (*instance, device) && link.isChannel() && (link.index == input || (link.isStereo && link.index + 1 == input));
        };

        return static_cast<int> (std::count_if (instances.begin(), instances.end(), isLinked));
    }

    void expectSoundState (LinkedInstance& instance)
    {
        if (instance.machine.isChangingLink())
            return;

        EXPECT_EQ (static_cast<int> (instance.processor.getAppTree()[Id::fxInstancesDisabledState]), 1) << describe();
        EXPECT_FALSE (instance.isAsked()) << describe();

        instance.machine.reloadEffects();
        EXPECT_EQ (instance.loader.loaded, std::vector<juce::ValueTree> (instance.getRack().begin(), instance.getRack().end())) << describe();
    }

    int makeRandomLink() { return random.nextInt (3) == 0 ? -1 - 2 * random.nextInt (2) : random.nextInt (5); }
    juce::String makeEffects() { return newEffects = "a" + juce::String (numSteps) + " b" + juce::String (numSteps); }

    const char* makeEvent (LinkedInstance& instance)
    {
        auto application = instance.processor.getAppTree();

        switch (random.nextInt (12))
        {
            case 0:
                instance.follow (juce::StringArray { "", "dev0", "dev1", "dev2" }[random.nextInt (4)]);
                return "follow";

            case 1:
            {
                // The control application puts a new node in the place of the old one.
                auto devices = state.getDevices();
                const auto index = random.nextInt (2);
                const auto device = devices.getChild (index);
                devices.removeChild (index, nullptr);

                if (random.nextBool())
                    deliverMessages();

                devices.addChild (device.createCopy(), index, nullptr);
                return "replace the device";
            }

            case 2:
            case 3:
                instance.machine.linkChannel (decodeChannelReference (makeRandomLink()));
                return "link";

            case 4:
                instance.machine.unlinkChannel();
                return "unlink";

            case 5:
                // Pairs are not joined from outside: their second racks would be emptied before anybody hears of it.
                application.setProperty (Id::linkedFxChannel, random.nextInt (5), nullptr);
                return "link from outside";

            case 6:
                instance.machine.recall (LinkedInstance::makeState (makeEffects(), makeRandomLink()));
                return "recall";

            case 7:
                fill (instance.getRack(), makeEffects());
                return "edit";

            case 8:
            {
                auto input = state.getInput (random.nextInt (4), random.nextInt (2));
                input.setProperty (Id::isAvailable, random.nextInt (4) != 0, nullptr);
                return "availability";
            }

            case 9:
                if (random.nextBool())
                    instance.openWindow();
                else
                    instance.closeWindow();

                return "window";

            case 10:
            {
                auto device = state.getDevices().getChild (random.nextInt (2));
                const auto answer = random.nextInt (5) - 2;
                isHardwareWanted = isHardwareWanted || std::abs (answer) == 2;
                device.setProperty (Id::recallDeviceStatePreference, answer, nullptr);
                return "answer in the control application";
            }

            default:
                if (! instance.isAsked())
                    return "nothing";

                const auto isYes = random.nextBool();
                isHardwareWanted = isHardwareWanted || ! isYes;
                instance.answer (isYes, random.nextInt (4) == 0);
                return "answer";
        }
    }

    const DeviceState state { { InterfaceModel::corvaneDesktop, InterfaceModel::corvaneDesktop, InterfaceModel::tamsel } };
    const std::vector<std::unique_ptr<LinkedInstance>> instances = [this] {
        std::vector<std::unique_ptr<LinkedInstance>> made;
        made.push_back (std::make_unique<LinkedInstance> (state));
        made.push_back (std::make_unique<LinkedInstance> (state));
        return made;
    }();

    juce::Random random { 1 };
    int numSteps = 0;
    juce::String event, newEffects;
    bool isHardwareWanted = false; // an answer has chosen the interface's effects
};

}

TEST (HostLinkRandomWalk, neverLosesEffectsThatNobodyGaveUp)
{
    RandomWalk walk;

    for (int i = 0; i < 10000 && ! testing::Test::HasFailure(); ++i)
    {
        walk.makeStep();

        if (i % 50 == 0)
            walk.expectRest();
    }
}

}
