/*
 * Draws flat text buttons and remembers whether the last click came from the right mouse button.
 * The look-and-feel shifts the background colour for focus, hover and press. On a release, mouseUp
 * notes a right button before the base class handles the event; clicked then turns that note into
 * lastClickWasRightButton.
 */
#include "kit/widgets/buttons/CustomTextButton.h"

#include "kit/widgets/KitFont.h"

#include <algorithm>
#include <utility>

namespace Vantor
{

CustomTextButtonlnf::CustomTextButtonlnf()
{
    const juce::Colour face (0xff1a1a1d);
    setColour (juce::TextButton::buttonColourId, face);
    setColour (juce::TextButton::buttonOnColourId, face);
    setColour (juce::TextButton::textColourOffId, juce::Colours::white);
}

void CustomTextButtonlnf::drawButtonBackground (juce::Graphics& g, juce::Button& button, const juce::Colour& background, bool isHighlighted, bool isDown)
{
    const auto area = button.getLocalBounds().toFloat().reduced (0.5f);
    const auto joinsLeft = button.isConnectedOnLeft(), joinsRight = button.isConnectedOnRight();
    auto colour = background.withMultipliedSaturation (button.hasKeyboardFocus (true) ? 1.3f : 0.9f);

    if (isDown || isHighlighted)
        colour = colour.contrasting (isDown ? 0.2f : 0.05f);

    juce::Path shape;
    // Corners on a joined side stay square, so that neighbouring buttons read as one bar.
    shape.addRoundedRectangle (area.getX(), area.getY(), area.getWidth(), area.getHeight(), 2.0f, 2.0f, ! joinsLeft, ! joinsRight, ! joinsLeft, ! joinsRight);
    g.setColour (colour);
    g.fillPath (shape);
}

juce::Font CustomTextButtonlnf::getTextButtonFont (juce::TextButton&, int)
{
    return labelFont (12.0f);
}

void CustomTextButtonlnf::drawButtonText (juce::Graphics& g, juce::TextButton& button, bool, bool)
{
    const auto font = getTextButtonFont (button, button.getHeight());
    const auto colour = button.findColour (button.getToggleState() ? juce::TextButton::textColourOnId : juce::TextButton::textColourOffId);
    // Half the shorter side over 4, capped by the font: a 100 by 24 button gives 12 / 4 = 3, below
    // the cap of 7 for a 12 px font, so 3 px are trimmed on each side.
    const auto indent = std::min (std::min (button.getWidth(), button.getHeight()) / 2 / 4, juce::roundToInt (font.getHeight() * 0.6f));

    g.setFont (font);
    g.setColour (colour.withMultipliedAlpha (button.isEnabled() ? 1.0f : 0.5f));
    g.drawText (button.getButtonText(), button.getLocalBounds().reduced (indent, 0), juce::Justification::centred);
}

CustomTextButton::CustomTextButton()
{
    setSize (600, 400);
    setClickingTogglesState (true);
}

// isDown must be read before the base call, which ends the press. After a release outside the
// button it is false, so no note is left behind.
void CustomTextButton::mouseUp (const juce::MouseEvent& event)
{
    // A toggling click gets the modifiers from after the release, which no longer include the mouse button.
    isRightRelease = event.mods.isRightButtonDown() && isDown();
    TextButton::mouseUp (event);
}

void CustomTextButton::clicked (const juce::ModifierKeys& modifiers)
{
    // The exchange resets the note, so a later click from the keyboard or from code isn't taken
    // for a right click.
    lastClickWasRightButton = std::exchange (isRightRelease, false) || modifiers.isRightButtonDown();
}

}
