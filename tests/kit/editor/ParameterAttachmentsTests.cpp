/*
 * Checks that ParameterAttachments keeps controls and parameters in step in both directions. A
 * change of a control reaches its parameter at once, while a change of a parameter reaches the
 * control with the next update(). The host must see each change once, within a gesture that is
 * also closed. SteppedParameter stands between the two where a control shows something other than
 * the plain value.
 */
#include "kit/editor/ParameterAttachments.h"

#include "kit/parameters/FrameworkParameter.h"
#include "kit/parameters/SteppedParameter.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

/** Counts the notifications that a DAW gets from a parameter. */
struct HostEar final : juce::AudioProcessorParameter::Listener
{
    void parameterValueChanged (int, float) override { ++numChanges; }

    void parameterGestureChanged (int, bool isStarting) override
    {
        // The first count returns to zero when each start has its end, the second only grows.
        openGestures += isStarting ? 1 : -1;
        numGestures += isStarting ? 1 : 0;
    }

    int numChanges = 0, numGestures = 0, openGestures = 0;
};

}

TEST (ParameterAttachments, bindASliderBothWays)
{
    juce::AudioParameterFloat level ("level", "Level", { -50.0f, 0.0f, 0.1f }, -10.0f);
    HostEar host;
    level.addListener (&host);

    FrameworkParameter bindableLevel (level);
    auto slider = std::make_unique<juce::Slider>();
    // Held by pointers, so that the attachments can be destroyed in the middle of a drag.
    auto attachments = std::make_unique<ParameterAttachments>();
    attachments->createSliderAttachment (*slider, bindableLevel);
    EXPECT_NEAR (slider->getValue(), -10.0, 1e-6);
    EXPECT_EQ (slider->getComponentID(), "level");
    // Setting up the slider must not write its value back, or opening a window would look like an
    // edit to the host.
    EXPECT_EQ (host.numChanges, 0);

    level = -20.0f;
    attachments->update();
    EXPECT_NEAR (slider->getValue(), -20.0, 1e-6);
    // The one change is the assignment itself. Moving the slider after it adds none.
    EXPECT_EQ (host.numChanges, 1);

    // A narrower range shows another value, but changes none.
    slider->setRange (-15.0, 0.0, 0.1);
    // -20 lies outside the new range from -15 to 0, so the slider cannot show it, yet the
    // parameter must keep it.
    attachments->refresh();
    EXPECT_NEAR (level.get(), -20.0f, 1e-5f);

    slider->setValue (-7.0, juce::sendNotificationSync);
    EXPECT_EQ (host.numGestures, 1) << "a value that is set outside a drag";

    {
        // Acts as a mouse drag until the end of the scope. The drag thus ends after the
        // attachments are gone, and they have to close the gesture when they are destroyed.
        const juce::Slider::ScopedDragNotification drag (*slider);
        EXPECT_EQ (host.openGestures, 1);
        slider->setValue (-5.0, juce::sendNotificationSync);
        EXPECT_NEAR (level.get(), -5.0f, 1e-5f);

        // A window can close before the mouse is released.
        attachments.reset();
        EXPECT_EQ (host.openGestures, 0);
    }

    level.removeListener (&host);
}

TEST (ParameterAttachments, bindButtonsAndBoxes)
{
    juce::AudioParameterBool isOn ("on", "On", false);
    juce::AudioParameterChoice mode ("mode", "Mode", { "A", "B", "C" }, 0);
    juce::ToggleButton button;
    juce::ComboBox box;
    // Item IDs start at 1, because a ComboBox uses 0 for no selection.
    box.addItemList (mode.choices, 1);

    FrameworkParameter bindableIsOn (isOn), bindableMode (mode);
    ParameterAttachments attachments;
    attachments.createButtonAttachment (button, bindableIsOn);
    attachments.createComboBoxAttachment (box, bindableMode);
    EXPECT_EQ (box.getSelectedItemIndex(), 0);

    button.setToggleState (true, juce::sendNotificationSync);
    box.setSelectedItemIndex (2, juce::sendNotificationSync);
    EXPECT_TRUE (isOn);
    EXPECT_EQ (mode.getIndex(), 2);

    isOn = false;
    mode = 1;
    attachments.update();
    EXPECT_FALSE (button.getToggleState());
    EXPECT_EQ (box.getSelectedItemIndex(), 1);
}

TEST (ParameterAttachments, bindASelectorToAFrequencyAndASwitchTheOtherWayRound)
{
    juce::AudioParameterFloat frequency ("frequency", "Frequency", { 20.0f, 100.0f, 0.5f }, 24.5f);
    juce::AudioParameterBool bypass ("bypass", "Bypass", false);
    FrameworkParameter bindableFrequency (frequency), bindableBypass (bypass);
    // The slider shows the index of the nearest step. 24.5 is 4.5 from 20 and 5.5 from 30, which
    // gives position 0, while 25 lies midway and goes up to position 1.
    SteppedParameter position (bindableFrequency, { 20.0f, 30.0f, 60.0f, 100.0f });
    // Power is on while bypass is off.
    auto power = SteppedParameter::inverted (bindableBypass);

    juce::Slider selector;
    juce::ToggleButton powerSwitch;
    ParameterAttachments attachments;
    attachments.createSliderAttachment (selector, position);
    attachments.createButtonAttachment (powerSwitch, power);
    EXPECT_EQ (selector.getValue(), 0.0);
    EXPECT_TRUE (powerSwitch.getToggleState());

    frequency = 25.0f;
    attachments.update();
    EXPECT_EQ (selector.getValue(), 1.0);
    // Showing the nearest step must not move the parameter to it: it stays at 25 and does not
    // become 30.
    EXPECT_EQ (frequency.get(), 25.0f);

    selector.setValue (2.0, juce::sendNotificationSync);
    powerSwitch.setToggleState (false, juce::sendNotificationSync);
    EXPECT_EQ (frequency.get(), 60.0f);
    EXPECT_TRUE (bypass);
}

}
