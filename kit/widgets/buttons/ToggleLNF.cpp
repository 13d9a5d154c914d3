/*
 * Paints a toggle as a fixed 16 px box with a caption. drawToggleButton works out both places from
 * the button's size and the caption setting, lets drawTickBox paint the box, then draws the text.
 */
#include "kit/widgets/buttons/ToggleLNF.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <algorithm>

namespace Vantor
{

void ToggleLNF::drawToggleButton (juce::Graphics& g, juce::ToggleButton& button, bool isHighlighted, bool isDown)
{
    constexpr auto boxSize = 16;
    // A fifth of the height, but at least 12: 40 px gives 8 and so 12, while 80 px gives 16.
    const auto fontHeight = std::max (0.2f * static_cast<float> (button.getHeight()), 12.0f);
    const auto x = captionIsAbove ? (button.getWidth() - boxSize) / 2 : 4;
    const auto y = (button.getHeight() - boxSize) / 2;

    drawTickBox (g, button, static_cast<float> (x), static_cast<float> (y), boxSize, boxSize,
                 button.getToggleState(), button.isEnabled(), isHighlighted, isDown);

    // Above, the caption gets two font heights from the top edge; beside, it starts at x = 26, 6
    // px after the box, which ends at 20.
    const auto caption = captionIsAbove ? button.getLocalBounds().withHeight (static_cast<int> (2.0f * fontHeight)).reduced (2, 0)
                                        : button.getLocalBounds().withTrimmedLeft (boxSize + 10).withTrimmedRight (2);
    g.setColour (button.findColour (juce::ToggleButton::textColourId).withMultipliedAlpha (button.isEnabled() ? 1.0f : 0.5f));
    g.setFont (labelFont (fontHeight));
    // Up to ten lines; a minimum scale of 0 picks JUCE's default.
    g.drawFittedText (button.getButtonText(), caption, juce::Justification::centred, 10, 0.0f);
}

void ToggleLNF::drawTickBox (juce::Graphics& g, juce::Component& button, float x, float y, float width, float height,
                             bool isTicked, bool, bool isHighlighted, bool)
{
    const juce::Rectangle<float> well (x, y, width, height);
    g.setColour (Palette::well);
    g.fillRoundedRectangle (well, 4.0f);

    g.setColour (button.findColour (isTicked ? juce::ToggleButton::tickColourId : juce::ToggleButton::tickDisabledColourId));
    // An inset of 4 px on each side leaves an 8 px lamp in the 16 px well.
    g.fillRect (well.reduced (4.0f));

    if (isHighlighted)
    {
        g.setColour (Palette::hover);
        g.fillRect (well.reduced (4.0f));
    }
}

}
