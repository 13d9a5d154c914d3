#pragma once

#include "tests/support/MessagePump.h"
#include "tests/support/Mouse.h"

namespace Vantor::Test
{

/** Clicks on whatever a visible window has at this place, with the messages that pass while the button is down. */
inline void clickAt (juce::Component& window, juce::Point<int> place, int keys = 0)
{
    auto& target = *window.getComponentAt (place);
    const juce::ModifierKeys modifiers (juce::ModifierKeys::leftButtonModifier | keys);
    const auto event = mouseAt (target, target.getLocalPoint (&window, place).toFloat(), modifiers);

    target.mouseDown (event);
    deliverMessages();
    target.mouseUp (event);
}

/** Turns the wheel up by one notch. */
inline void turnWheelAt (juce::Component& window, juce::Point<int> place)
{
    auto& target = *window.getComponentAt (place);
    target.mouseWheelMove (mouseAt (target, target.getLocalPoint (&window, place).toFloat(), juce::ModifierKeys()),
                           { .deltaY = 0.2f });
}

}
