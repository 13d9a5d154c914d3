#pragma once

#include "kit/faceplate/ImageScaler.h"
#include "kit/widgets/buttons/CustomToggleButton.h"

namespace Vantor
{

/** A switch that shows an image for each of its states. */
class ImageToggleButton : public CustomToggleButton
{
public:
    /** Only off and on are required. Without images of its own, a disabled switch is drawn at half opacity. */
    struct Images
    {
        juce::Image off, on;
        juce::Image offOver, onOver;
        juce::Image offDisabled, onDisabled;
    };

    void setImages (Images);

    void paintButton (juce::Graphics&, bool isMouseOver, bool isPressed) override;

private:
    Images images;
    ImageScaler scaler;
};

}
