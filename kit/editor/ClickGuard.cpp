#include "kit/editor/ClickGuard.h"

#include "kit/widgets/buttons/CustomTextButton.h"

namespace Vantor
{

namespace
{

bool takesRightClicks (const juce::Component& control)
{
    const auto* button = dynamic_cast<const CustomTextButton*> (&control);
    return button != nullptr && button->takesRightClicks;
}

bool isGuard (const juce::Component* component)
{
    return dynamic_cast<const ClickGuard*> (component) != nullptr;
}

}

ClickGuard::ClickGuard()
{
    setAccessible (false);
    setAlwaysOnTop (true);
    setMouseClickGrabsKeyboardFocus (false);
    juce::Desktop::getInstance().addGlobalMouseListener (this);
}

ClickGuard::~ClickGuard()
{
    juce::Desktop::getInstance().removeGlobalMouseListener (this);
}

bool ClickGuard::hitTest (int x, int y)
{
    // The framework notes the button first, then looks for the control below the mouse, and then begins the press.
    const auto& keys = juce::ModifierKeys::currentModifiers;
    const auto isPress = keys.isAnyMouseButtonDown() && juce::Desktop::getInstance().getNumDraggingMouseSources() == 0;

    if (! isPress || isLookingBelow)
        return false;

    const juce::ScopedValueSetter looking (isLookingBelow, true);
    const juce::Point place (x, y);
    const auto* control = getParentComponent()->getComponentAt (getPosition() + place);

    if (control == nullptr || dynamic_cast<const juce::TextEditor*> (control) != nullptr)
        return false;

    return keys.isLeftButtonDown() ? hasJustComeBelowMouse (*control, place)
                                   : ! (keys.isRightButtonDown() && takesRightClicks (*control));
}

bool ClickGuard::hasJustComeBelowMouse (const juce::Component& control, juce::Point<int> place) const
{
    if (&control == pressed || hasMovedAway || ! isNearLastPress (localPointToGlobal (place)))
        return false;

    // Counted from here, the time doesn't run out while the first click's work delays the second.
    return &control != entered || (juce::Time::getCurrentTime() - enterTime).inMilliseconds() < juce::MouseEvent::getDoubleClickTimeout();
}

bool ClickGuard::isNearLastPress (juce::Point<int> place) const
{
    const auto isNear = [this] (juce::Point<float> position) { return position.getDistanceFrom (pressPosition) < 8.0f; };

    // A window that has just opened may not know its place yet. Later the mouse may have moved on before its event arrives.
    return isNear (place.toFloat()) || (pressed == nullptr && isNear (juce::Desktop::getInstance().getMainMouseSource().getScreenPosition()));
}

void ClickGuard::mouseMove (const juce::MouseEvent& event)
{
    // Whoever comes back to the place of the last click has seen what is there now.
    hasMovedAway = hasMovedAway || ! isNearLastPress (event.getScreenPosition());
}

void ClickGuard::mouseEnter (const juce::MouseEvent& event)
{
    if (isGuard (event.eventComponent) || event.eventComponent == entered)
        return;

    entered = event.eventComponent;
    enterTime = juce::Time::getCurrentTime();
}

void ClickGuard::mouseDown (const juce::MouseEvent& event)
{
    if (isGuard (event.eventComponent))
        return;

    pressed = event.eventComponent;
    pressPosition = event.getScreenPosition().toFloat();
    hasMovedAway = false;
}

void ClickGuard::parentHierarchyChanged()
{
    parentSizeChanged();
    pressed = nullptr;
    pressPosition = juce::Desktop::getInstance().getMainMouseSource().getScreenPosition();
    hasMovedAway = false;
}

void ClickGuard::parentSizeChanged()
{
    if (const auto* window = getParentComponent())
        setBounds (window->getLocalBounds());
}

}
