#pragma once

#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** A lamp. It ignores the mouse, because its halo overlaps neighbouring controls. */
class LED_Component final : public juce::Component
{
public:
    LED_Component (juce::Image offImage, juce::Image onImage);

    void setState (bool shouldBeOn);
    bool getState() const noexcept { return isOn; }

    void paint (juce::Graphics&) override;

private:
    const juce::Image offImage, onImage;
    ImageScaler scaler;
    bool isOn = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (LED_Component)
};

}
