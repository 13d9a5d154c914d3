#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Lies over a plug-in's window, and takes the clicks that nobody means for the control below the mouse. All others pass.

    - Only the left mouse button acts. Text boxes, and buttons with a use for the right one, get it nevertheless.
    - The second click of a double-click acts only where the first has. Nobody could have aimed at anything else that has come
      below the resting mouse since, also when the whole window has just opened there.

    Add it last, so that it is in front. Message thread.
*/
class ClickGuard final : public juce::Component
{
public:
    ClickGuard();
    ~ClickGuard() override;

    /** True only while a press arrives that is to be taken. */
    bool hitTest (int x, int y) override;

    // These hear of the mouse in all windows and menus of the plug-in.
    void mouseEnter (const juce::MouseEvent&) override;
    void mouseMove (const juce::MouseEvent&) override;
    void mouseDown (const juce::MouseEvent&) override;

    void parentHierarchyChanged() override;
    void parentSizeChanged() override;

private:
    bool hasJustComeBelowMouse (const juce::Component& control, juce::Point<int> place) const;
    bool isNearLastPress (juce::Point<int> screenPosition) const;

    SafePointer<juce::Component> pressed, entered;
    juce::Point<float> pressPosition;
    juce::Time enterTime;
    bool hasMovedAway = false, isLookingBelow = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ClickGuard)
};

}
