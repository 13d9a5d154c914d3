/*
 * Fits the button's image into its bounds less the insets.
 */
#include "host/Components/buttons/VantorDrawableButton.h"

#include <algorithm>

namespace Vantor::Mirel
{

VantorDrawableButton::VantorDrawableButton (const juce::String& name, juce::BorderSize<int> insetsToUse)
    : DrawableButton (name, ImageFitted), insets (insetsToUse)
{
    setWantsKeyboardFocus (false);
}

juce::Rectangle<float> VantorDrawableButton::getImageBounds() const
{
    const auto area = insets.subtractedFrom (getLocalBounds());
    // Insets larger than the button would give a negative size: 4 px less 3 on both sides is -2,
    // which becomes 0.
    return area.withSize (std::max (0, area.getWidth()), std::max (0, area.getHeight())).toFloat();
}

}
