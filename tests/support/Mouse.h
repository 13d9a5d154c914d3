#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Test
{

/** Creates the event of a mouse that was pressed at one position and is now at another. */
inline juce::MouseEvent mouseAt (juce::Component& component,
                                 juce::Point<float> position,
                                 juce::Point<float> pressedAt,
                                 juce::ModifierKeys keys = juce::ModifierKeys::leftButtonModifier)
{
    const auto now = juce::Time::getCurrentTime();
    return { juce::Desktop::getInstance().getMainMouseSource(), position, keys, 1.0f, 0.0f, 0.0f, 0.0f, 0.0f,
             &component, &component, now, pressedAt, now, 1, position != pressedAt };
}

inline juce::MouseEvent mouseAt (juce::Component& component, juce::Point<float> position, juce::ModifierKeys keys = juce::ModifierKeys::leftButtonModifier)
{
    return mouseAt (component, position, position, keys);
}

/** Presses the mouse at one place of a window and releases it at another. */
inline void dragIn (juce::Component& window, juce::Point<int> from, juce::Point<int> to, juce::ModifierKeys keys = {})
{
    auto& target = *window.getComponentAt (from);
    const auto start = target.getLocalPoint (&window, from).toFloat(), end = target.getLocalPoint (&window, to).toFloat();
    const auto pressed = keys.withFlags (juce::ModifierKeys::leftButtonModifier);

    target.mouseEnter (mouseAt (target, start, pressed));
    target.mouseDown (mouseAt (target, start, pressed));

    if (start != end)
        target.mouseDrag (mouseAt (target, end, start, pressed));

    target.mouseUp (mouseAt (target, end, start, pressed));
}

/** The first component of this type that lies in another, hidden or not. */
template <typename Type>
Type* findDescendant (juce::Component& parent)
{
    for (auto* child : parent.getChildren())
    {
        if (auto* found = dynamic_cast<Type*> (child))
            return found;

        if (auto* found = findDescendant<Type> (*child))
            return found;
    }

    return nullptr;
}

/** The colour of one pixel of a component. */
inline juce::Colour colourAt (juce::Component& component, int x, int y)
{
    return component.createComponentSnapshot (component.getLocalBounds()).getPixelAt (x, y);
}

}
