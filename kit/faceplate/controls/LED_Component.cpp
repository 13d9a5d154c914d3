/*
 * Shows one of two images, depending on a stored state.
 */
#include "kit/faceplate/controls/LED_Component.h"

#include <utility>

namespace Vantor
{

LED_Component::LED_Component (juce::Image off, juce::Image on)
    : offImage (std::move (off)), onImage (std::move (on))
{
    setInterceptsMouseClicks (false, false);
}

void LED_Component::setState (bool shouldBeOn)
{
    // The state is stored in any case, but only a real change repaints, so a timer can set it
    // repeatedly at little cost.
    if (std::exchange (isOn, shouldBeOn) != shouldBeOn)
        repaint();
}

void LED_Component::paint (juce::Graphics& g)
{
    scaler.draw (g, isOn ? onImage : offImage, getLocalBounds());
}

}
