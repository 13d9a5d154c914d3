#pragma once

#include "kit/widgets/sliders/ModernSlider.h"

#include <functional>

namespace Vantor
{

/** A slider that gets its default value from a function. After an Alt-click, the drag continues from that value. */
class ModernSliderWithDynamicDefaultValue final : public ModernSlider
{
public:
    std::function<double()> defaultValueFunction;

    void mouseDown (const juce::MouseEvent& event) override
    {
        setDoubleClickReturnValue (false, 0.0); // the framework's own reset would end the drag

        if (event.mods.isAltDown())
            reset();

        ModernSlider::mouseDown (event);
    }

    void mouseDoubleClick (const juce::MouseEvent&) override { reset(); }

private:
    void reset()
    {
        if (defaultValueFunction != nullptr)
            setValue (defaultValueFunction(), juce::sendNotificationSync);
    }
};

}
