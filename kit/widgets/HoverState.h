#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor
{

/** Knows whether the mouse is over a component or anything in it, and repaints the component when that changes. */
class HoverState final : private juce::MouseListener
{
public:
    explicit HoverState (juce::Component& componentToWatch)
        : component (componentToWatch)
    {
        component.addMouseListener (this, true);
    }

    ~HoverState() override { component.removeMouseListener (this); }

    bool isOver() const noexcept { return over; }

    /** The mouse listener calls this; call it directly where mouse events can be missed. */
    void set (bool isNowOver)
    {
        if (over == isNowOver)
            return;

        over = isNowOver;

        if (onChange != nullptr)
            onChange();

        component.repaint();
    }

    std::function<void()> onChange;

private:
    void mouseEnter (const juce::MouseEvent&) override { set (true); }
    void mouseExit (const juce::MouseEvent&) override { set (component.isMouseOver (true)); }

    juce::Component& component;
    bool over = false;

    JUCE_DECLARE_NON_COPYABLE (HoverState)
};

}
