#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Shows tooltips also while the DAW has the keyboard. On Linux the framework shows them only while we have it. */
class HoverTooltips : public juce::TooltipWindow
{
public:
    using TooltipWindow::TooltipWindow;

    juce::String getTipFor (juce::Component& control) override
    {
        auto* client = dynamic_cast<juce::TooltipClient*> (&control);
        const auto isBusy = juce::ModifierKeys::currentModifiers.isAnyMouseButtonDown() || control.isCurrentlyBlockedByAnotherModalComponent();
        return client != nullptr && ! isBusy ? client->getTooltip() : juce::String();
    }
};

}
