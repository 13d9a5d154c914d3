#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** A slider that asks its owner to reset it on a double-click or an Alt-click. The owner can then store the exact default,
    which the slider's position would round.
*/
template <typename SliderType>
class Resettable : public SliderType
{
public:
    using SliderType::SliderType;

    std::function<void()> onReset;

    void mouseDoubleClick (const juce::MouseEvent&) override { juce::NullCheckedInvocation::invoke (onReset); }

    void mouseUp (const juce::MouseEvent& event) override
    {
        SliderType::mouseUp (event);

        if (event.mods.isAltDown())
            juce::NullCheckedInvocation::invoke (onReset);
    }
};

}
