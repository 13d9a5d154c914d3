/*
 * Paints a key in three layers: the face colour, the text, and the sign. The colour depends on
 * whether the key is enabled, on, pressed or under the mouse, in that order of precedence.
 */
#include "host/Components/buttons/KeyButton.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/Icons.h"

#include <utility>

namespace Vantor::Mirel
{

KeyButton::KeyButton (Design designToUse) : Button (designToUse.name), design (std::move (designToUse))
{
    setWantsKeyboardFocus (false);
}

void KeyButton::setOnColour (juce::Colour colour)
{
    // Owners may set the colour at every change of look, so only a different one causes a repaint.
    if (std::exchange (design.onColour, colour) != colour)
        repaint();
}

void KeyButton::paintButton (juce::Graphics& g, bool isHighlighted, bool isDown)
{
    const auto area = getLocalBounds().toFloat();
    // Text and sign are centred in what the margin leaves, but the key itself fills the whole
    // area. With 52 px and a margin of 18, their centre is at 35.
    const auto face = area.withTrimmedLeft (static_cast<float> (design.leftMargin));
    const auto offColour = isHighlighted ? HostPalette::keyHover : HostPalette::key;

    // A disabled key is paler, but not transparent, since one key can lie on another.
    if (isEnabled())
        drawKey (g, area, getToggleState() || (isDown && design.isLitWhilePressed) ? design.onColour : offColour);
    else
        drawKey (g, area, HostPalette::strip.interpolatedWith (HostPalette::key, 0.4f));

    g.setColour (HostPalette::keySign);
    g.setFont (getRobotoMediumFont (12.0f));
    g.drawText (design.text, face, juce::Justification::centred, false);
    g.fillPath (design.sign, juce::AffineTransform::translation (face.getCentre() - design.sign.getBounds().getCentre()));
}

}
