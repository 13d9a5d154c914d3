/*
 * Picks an image from the toggle, hover and enabled states, and draws it through one shared
 * scaler.
 */
#include "kit/faceplate/controls/ImageToggleButton.h"

#include <utility>

namespace Vantor
{

void ImageToggleButton::setImages (Images newImages)
{
    images = std::move (newImages);
    repaint();
}

void ImageToggleButton::paintButton (juce::Graphics& g, bool isMouseOver, bool)
{
    const auto showsOn = getToggleState();
    const auto& normal = showsOn ? images.on : images.off;
    const auto& over = showsOn ? images.onOver : images.offOver;
    const auto& disabled = showsOn ? images.onDisabled : images.offDisabled;

    // A disabled image already shows the state, so it is drawn without dimming.
    if (! isEnabled() && disabled.isValid())
    {
        scaler.draw (g, disabled, getLocalBounds());
        return;
    }

    g.setOpacity (isEnabled() ? 1.0f : 0.5f);
    // Without a hover image, the normal one stays.
    scaler.draw (g, isMouseOver && over.isValid() ? over : normal, getLocalBounds());
}

}
