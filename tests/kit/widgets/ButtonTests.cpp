#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "kit/widgets/buttons/CustomTextButton.h"
#include "kit/widgets/buttons/CustomToggleButton.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

constexpr auto left = juce::ModifierKeys::leftButtonModifier;

CustomDrawableButton::Design design (CustomDrawableButton::Mode mode)
{
    juce::Image image (juce::Image::ARGB, 10, 10, true);
    image.clear (image.getBounds(), juce::Colour (0xff808080));

    const auto blue = [] { return juce::Colours::blue; };
    const auto green = [] { return juce::Colours::green; };

    return { image, image, { 0.0f, 0.0f, 10.0f, 10.0f }, { 0.0f, 0.0f, 30.0f, 20.0f }, "Text", {}, blue, green, mode };
}

}

TEST (CustomToggleButton, ignoresClicksThatBelongToTheWorkstation)
{
    CustomToggleButton button;
    button.setVisible (true);
    button.setSize (20, 20);
    button.setClickingTogglesState (true);
    button.setTriggeredOnMouseDown (true);

    const auto clickChanges = [&] (int keys) {
        const auto before = button.getToggleState();
        button.mouseDown (mouseAt (button, { 5.0f, 5.0f }, juce::ModifierKeys (keys)));
        button.mouseUp (mouseAt (button, { 5.0f, 5.0f }, juce::ModifierKeys (keys)));
        return button.getToggleState() != before;
    };

    EXPECT_TRUE (clickChanges (left));
    EXPECT_TRUE (clickChanges (left | juce::ModifierKeys::ctrlModifier));

    button.ignoreCtrlClicks = true;
    EXPECT_TRUE (clickChanges (left));
    EXPECT_FALSE (clickChanges (left | juce::ModifierKeys::ctrlModifier));

    button.altClickOnly = true;
    EXPECT_FALSE (clickChanges (left));
    EXPECT_TRUE (clickChanges (left | juce::ModifierKeys::altModifier));
}

TEST (CustomTextButton, tellsItsListenersWhichButtonWasUsed)
{
    CustomTextButton button;
    button.clicked (juce::ModifierKeys::rightButtonModifier);
    EXPECT_TRUE (button.lastClickWasRightButton);
    button.clicked (left);
    EXPECT_FALSE (button.lastClickWasRightButton);
}

TEST (CustomDrawableButton, shadesItsPictureUnderTheMouse)
{
    CustomDrawableButton button (design (CustomDrawableButton::Mode::picture));
    button.setSize (40, 20);

    const auto brightness = [&] (juce::Button::ButtonState state) {
        button.setState (state);
        return static_cast<int> (colourAt (button, 5, 5).getRed());
    };

    EXPECT_EQ (brightness (juce::Button::buttonNormal), 0x80);
    EXPECT_NEAR (brightness (juce::Button::buttonOver), 0x80 * 0.7, 1.0);
    EXPECT_NEAR (brightness (juce::Button::buttonDown), 0x80 * 0.5, 1.0);
    EXPECT_EQ (colourAt (button, 20, 10), juce::Colours::blue);
    EXPECT_EQ (colourAt (button, 33, 10).getAlpha(), 0);
}

TEST (CustomDrawableButton, joinsItsNeighbourAtTheFlatSideAndShowsWhetherItIsOn)
{
    auto joined = design (CustomDrawableButton::Mode::tab);
    joined.flatSide = joined.flatSideIsRight = true;
    CustomDrawableButton button (joined);
    button.setSize (40, 20);

    EXPECT_EQ (colourAt (button, 33, 0), juce::Colours::blue); // five px longer, with a square corner
    EXPECT_LT (colourAt (button, 0, 19).getAlpha(), 255);

    button.setToggleState (true, juce::dontSendNotification);
    EXPECT_EQ (colourAt (button, 33, 10), juce::Colours::green);
}

}
