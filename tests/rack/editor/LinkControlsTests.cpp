#include "rack/editor/link/FaderLaw.h"
#include "rack/editor/link/LinkControls.h"
#include "rack/processor/RackProcessor.h"
#include "tests/rack/support/StandInService.h"
#include "tests/support/MessagePump.h"
#include "tests/support/Mouse.h"
#include "tests/support/TemporaryHome.h"

#include <gmock/gmock.h>

namespace Vantor::Rack::Test
{

using testing::ElementsAre;
using Vantor::Test::deliverMessages;

TEST (MixerFaderLaw, isStraightBetweenItsPointsInBothDirections)
{
    for (const auto& [levelDb, position] : { std::pair { 6.0, 134.0 }, { 0.0, 95.0 }, { -8.0, 61.0 }, { -50.0, 5.0 }, { -60.0, 0.0 } })
    {
        EXPECT_DOUBLE_EQ (FaderLaw::toPosition (levelDb), position / 134.0);
        EXPECT_NEAR (FaderLaw::toDecibels (position / 134.0), levelDb, 1.0e-9);
    }

    EXPECT_EQ (FaderLaw::toPosition (-100.0), 0.0);
    EXPECT_EQ (FaderLaw::toDecibels (1.5), 6.0);
}

/** A window with nothing but these controls and a meter, on the stand-in service. */
class RackWindowWithInterface : public testing::Test
{
protected:
    struct Window : juce::Component
    {
        explicit Window (RackProcessor& rackToShow) : controls (rackToShow, meter)
        {
            meter.setSize (80, 448);
            controls.addTo (*this);
        }

        juce::Component meter;
        LinkControls controls;
    };

    template <typename Control = juce::Component>
    Control& find (const char* id) const
    {
        auto* found = window->findChildWithID (id);
        return dynamic_cast<Control&> (found != nullptr ? *found : *window->findChildWithID ("mixer-strip")->findChildWithID (id));
    }

    void click (const char* id, int mouseButton = juce::ModifierKeys::leftButtonModifier) const
    {
        auto& button = find (id);
        const auto event = Vantor::Test::mouseAt (button, { 2.0f, 2.0f }, mouseButton);
        button.mouseEnter (event);
        button.mouseDown (event);
        button.mouseUp (event);
    }

    void choose (const char* id, int itemIndex) const
    {
        find<juce::ComboBox> (id).setSelectedItemIndex (itemIndex, juce::sendNotificationSync);
    }

    const Vantor::Test::TemporaryHome home;
    const std::shared_ptr<StandInService> service = std::make_shared<StandInService>();
    StandInInterface& device = service->plugIn();
    RackProcessor rack { { .audioSystem = service } };
    std::unique_ptr<Window> window = std::make_unique<Window> (rack);
};

TEST_F (RackWindowWithInterface, linksByItsMenuAndGetsItsMeterBackWhenTheInterfaceGoes)
{
    EXPECT_TRUE (find ("channel-menu").isVisible());
    EXPECT_FALSE (find ("mixer-view").isVisible());

    choose ("channel-menu", 2);
    EXPECT_EQ (rack.link.getConnectedChannelIndex(), 2);
    EXPECT_EQ (find<juce::ComboBox> ("channel-menu").getText(), "Analog In 3-4");

    click ("mixer-view");
    EXPECT_TRUE (find ("mixer-strip").isVisible());
    EXPECT_FALSE (window->meter.isVisible());

    device.get<double> (2, Selector::mixerPan).report (10.0); // its refresh comes after the interface's end
    service->unplug();
    deliverMessages();
    EXPECT_TRUE (window->meter.isVisible());

    for (const auto* id : { "link-icon", "link-label", "channel-menu", "mixer-view", "meter-view", "mixer-strip" })
        EXPECT_FALSE (find (id).isVisible()) << id;
}

TEST_F (RackWindowWithInterface, stripShowsWhatArrivesAndWritesOnlyWhatAPersonDoes)
{
    choose ("channel-menu", 2);
    auto& gain = device.get<double> (2, Selector::inputGain);
    auto& selection = device.get<int> (2, Selector::inputSelection);
    auto& phantom = device.get<bool> (2, Selector::phantomPower);

    device.get<double> (2, Selector::mixerFaderLevel).report (-10.0);
    selection.report (30);
    phantom.report (true);
    deliverMessages();
    EXPECT_EQ (find<juce::Slider> ("fader").getValue(), -10.0);
    EXPECT_EQ (find<juce::ComboBox> ("input").getText(), "Inst");

    choose ("input", 1); // a choice without a name lies before it
    click ("Phantom power");
    find<juce::Slider> ("gain").setValue (-20.0, juce::sendNotificationSync);
    EXPECT_THAT (selection.written, ElementsAre (20));
    EXPECT_THAT (phantom.written, ElementsAre (false));
    EXPECT_THAT (gain.written, ElementsAre (-10.0));

    selection.report (99);
    deliverMessages();
    EXPECT_EQ (find<juce::ComboBox> ("input").getSelectedId(), 0);

    phantom.report (true);
    window.reset();
    deliverMessages();
    phantom.report (false);
}

TEST_F (RackWindowWithInterface, stripHidesWhatAChannelLacksAndKnowsTwoSolos)
{
    for (const auto index : { 4, 5 })
    {
        rack.link.chooseChannel (index);
        rack.link.rebuildChannelChoices();

        for (const auto* id : { "gain", "input", "Phantom power", "left", "right" })
            EXPECT_FALSE (find (id).isVisible()) << id;

        click ("Solo", juce::ModifierKeys::rightButtonModifier);
        EXPECT_TRUE (find<juce::Button> ("Solo").getToggleState());
        EXPECT_EQ (device.get<bool> (index, Selector::masterMixInput).onInterface, index == 4);
        EXPECT_TRUE (device.get<bool> (index, Selector::mixerSolo).written.empty());
    }
}

TEST_F (RackWindowWithInterface, stripStepsToTheOtherSideOfAPairAndStaysThere)
{
    device.get<double> (1, Selector::inputGain).report (25.0);
    choose ("channel-menu", 1);
    const auto& knob = find<juce::Slider> ("gain");

    for (const auto& [arrow, gain] : { std::pair { "left", 0.0 }, { "right", 25.0 }, { "right", 25.0 }, { "left", 0.0 } })
    {
        click (arrow);
        rack.link.rebuildChannelChoices();
        EXPECT_EQ (knob.getValue(), gain) << arrow;
    }
}

}
