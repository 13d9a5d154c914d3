#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Gives a control its title and help text for screen readers. The title is also its id, and a button's tooltip. */
inline void describe (juce::Component& control, const juce::String& title, const juce::String& helpText = {})
{
    control.setComponentID (title);
    control.setTitle (title);
    control.setDescription (helpText);

    if (auto* button = dynamic_cast<juce::Button*> (&control))
        button->setTooltip (title);
}

}
