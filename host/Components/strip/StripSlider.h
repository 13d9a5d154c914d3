#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** A slider from 0 to 1 that ignores Alt-clicks, with which the ChannelShell resets it. Otherwise it would first jump to the
    mouse, which could be heard.
*/
class StripSlider final : public juce::Slider
{
public:
    explicit StripSlider (SliderStyle style) : Slider (style, NoTextBox) { setRange (0.0, 1.0); }

    /** Ignores the rest of the current drag. Call this when the slider begins to control another value. */
    void dropDrag() { followsMouse = false; }

    void mouseDown (const juce::MouseEvent& event) override
    {
        followsMouse = ! event.mods.isAltDown();

        if (followsMouse)
            Slider::mouseDown (event);
    }

    void mouseDrag (const juce::MouseEvent& event) override
    {
        if (followsMouse)
            Slider::mouseDrag (event);
    }

private:
    bool followsMouse = true;
};

}
