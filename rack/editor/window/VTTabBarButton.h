#pragma once

#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/HoverState.h"
#include "rack/editor/widgets/IconButton.h"

namespace Vantor::Rack
{

class VTTabbedButtonBar;

/** The tab of one slot, with a bypass switch at its left end and a close button at its right. Pressing selects it, and
    dragging moves it among the others.
*/
class VTTabBarButton final : public juce::Button,
                             private juce::Button::Listener
{
public:
    VTTabBarButton (VTTabbedButtonBar&, const juce::String& name, SchemeColour);

    /** Where the tab stood before a drag moved it, or -1. The bar's listener resets it. */
    int dragStartIndex = -1;

    /** The width at each end in which only the outline takes the mouse. */
    int overlapPixels = 0;

    IconButton bypassSwitch, closeButton;

    int getIndex() const;
    int getBestTabLength (int depth) const;
    juce::Colour getTabBackgroundColour() const { return colour; }

    /** While the mouse holds it, it follows the mouse and not the bar's layout. */
    bool isHeld() const noexcept { return held; }

    /** Ends a drag that has lost its meaning; nothing is moved. */
    void cancelDrag();

    void mouseDown (const juce::MouseEvent&) override;
    void mouseDrag (const juce::MouseEvent&) override;
    void mouseUp (const juce::MouseEvent&) override;
    bool hitTest (int x, int y) override;
    void resized() override;

private:
    void paintButton (juce::Graphics&, bool isHighlighted, bool isDown) override;
    void clicked() override;
    using Button::clicked;
    void buttonClicked (juce::Button*) override;

    juce::Path getTabPath() const;
    void moveToMouse (int mouseXInBar, juce::Time now);

    VTTabbedButtonBar& owner;
    const SchemeColour colour;
    HoverState hover { *this };

    bool held = false;
    int grabbedAtX = 0; // within the tab
    juce::Time lastMoveTime;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VTTabBarButton)
};

}
