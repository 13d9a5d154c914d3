/*
 * Draws a dialog's push buttons as filled, slightly rounded boxes and its toggle buttons as a tick
 * box with a caption. Sizes of text and box follow the button's height up to a limit, so tall
 * buttons don't get oversized text.
 */
#include "host/LookAndFeels/DialogLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

#include <algorithm>

namespace Vantor::Mirel
{

void DialogLNF::drawButtonBackground (juce::Graphics& g, juce::Button& button, const juce::Colour& background,
                                      bool isHighlighted, bool isDown)
{
    // While pressed, a button drops its own background, and with it the changes for focus and for
    // the disabled state.
    auto colour = isDown ? HostPalette::attention
                         : background.withMultipliedSaturation (button.hasKeyboardFocus (true) ? 1.3f : 0.9f)
                               .withMultipliedAlpha (button.isEnabled() ? 1.0f : 0.5f);

    if (isHighlighted)
        colour = colour.contrasting (isDown ? 0.2f : 0.05f);

    g.setColour (colour);
    g.fillRoundedRectangle (button.getLocalBounds().toFloat().reduced (0.5f), 2.0f);
}

juce::Font DialogLNF::getTextButtonFont (juce::TextButton&, int buttonHeight)
{
    // A height of 20 gives size 12; from 24 upwards the size stays at 14.
    return getRobotoRegularFont (std::min (buttonHeight * 6 / 10, 14));
}

void DialogLNF::drawToggleButton (juce::Graphics& g, juce::ToggleButton& button, bool isHighlighted, bool isDown)
{
    const auto height = static_cast<float> (button.getHeight());
    // A height of 16 gives a size of 12 and a box of 13.2 px; from 20 upwards they stay at 15 and
    // 16.5.
    const auto size = std::min (15.0f, height * 0.75f);
    const auto side = size * 1.1f;

    drawTickBox (g, button, 4.0f, (height - side) / 2.0f, side, side, button.getToggleState(), button.isEnabled(),
                 isHighlighted, isDown);

    g.setColour (button.findColour (juce::ToggleButton::textColourId).withMultipliedAlpha (button.isEnabled() ? 1.0f : 0.5f));
    g.setFont (getRobotoRegularFont (static_cast<int> (size)));
    g.drawFittedText (button.getButtonText(),
                      button.getLocalBounds().withTrimmedLeft (juce::roundToInt (side) + 10).withTrimmedRight (2),
                      juce::Justification::centredLeft, 10);
}

// The box looks the same when disabled, hovered or pressed; only the caption in drawToggleButton()
// fades.
void DialogLNF::drawTickBox (juce::Graphics& g, juce::Component& button, float x, float y, float width, float height,
                             bool isTicked, bool, bool, bool)
{
    const juce::Rectangle<float> box (x, y, width, height);
    g.setColour (juce::Colour (0xff6f6d73));
    g.fillRoundedRectangle (box, 2.0f);

    if (isTicked)
    {
        const auto tick = getTickShape (0.75f);
        g.setColour (button.findColour (juce::ToggleButton::tickColourId));
        g.fillPath (tick, tick.getTransformToScaleToFit (box.reduced (4.0f, 5.0f), false));
    }
}

}
