#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Test
{

/** What a component hears of a mouse that was pressed at one place and is at another now. */
inline juce::MouseEvent mouseAt (juce::Component& component, juce::Point<float> position, juce::Point<float> pressedAt, juce::ModifierKeys keys = juce::ModifierKeys::leftButtonModifier)
{
    const auto now = juce::Time::getCurrentTime();
    return { juce::Desktop::getInstance().getMainMouseSource(), position, keys, 1.0f, 0.0f, 0.0f, 0.0f, 0.0f,
             &component, &component, now, pressedAt, now, 1, position != pressedAt };
}

inline juce::MouseEvent mouseAt (juce::Component& component, juce::Point<float> position, juce::ModifierKeys keys = juce::ModifierKeys::leftButtonModifier)
{
    return mouseAt (component, position, position, keys);
}

/** The colour of one pixel of a component. */
inline juce::Colour colourAt (juce::Component& component, int x, int y)
{
    return component.createComponentSnapshot (component.getLocalBounds()).getPixelAt (x, y);
}

}
