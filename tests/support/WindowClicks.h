#pragma once

#include "tests/support/MessagePump.h"
#include "tests/support/Mouse.h"

namespace Vantor::Test
{

/** Clicks the component at this position of a visible window. A click on a knob's ring takes effect asynchronously. */
inline void clickAt (juce::Component& window, juce::Point<int> place, int keys = 0)
{
    dragIn (window, place, place, keys);
    deliverMessages();
}

/** Turns the wheel up by one notch. */
inline void turnWheelAt (juce::Component& window, juce::Point<int> place)
{
    auto& target = *window.getComponentAt (place);
    target.mouseWheelMove (mouseAt (target, target.getLocalPoint (&window, place).toFloat(), juce::ModifierKeys()),
                           { .deltaY = 0.2f });
}

}
