#pragma once

#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/HoverState.h"
#include "rack/editor/widgets/IconButton.h"

namespace Vantor::Rack
{

class VTTabbedButtonBar;

/** The tab of one slot, with a bypass switch at its left end and a close button at its right end. Pressing the tab
    selects it, and dragging it changes the order. Its VTTabbedButtonBar owns it. Message thread.
*/
class VTTabBarButton final : public juce::Button,
                             private juce::Button::Listener
{
public:
    VTTabBarButton (VTTabbedButtonBar&, const juce::String& name, SchemeColour);

    /** The tab's index before a drag changed it, or -1 if none has. The bar's listener resets it. */
    int dragStartIndex = -1;

    /** The width at each end of the tab in which the mouse must be within the drawn outline. */
    int overlapPixels = 0;

    /** Takes no click until the tab is settled. */
    class EdgeButton final : public IconButton
    {
    public:
        EdgeButton (const VTTabBarButton& tabToServe, const juce::String& title, const Images&);

        void mouseDown (const juce::MouseEvent&) override;
        void mouseUp (const juce::MouseEvent&) override;

        juce::Time pressTime;

    private:
        const VTTabBarButton& tab;
    };

    EdgeButton bypassSwitch, closeButton;

    int getIndex() const;
    int getBestTabLength (int depth) const;
    juce::Colour getTabBackgroundColour() const { return colour; }

    /** Whether the mouse holds the tab. The tab then follows the mouse, and the bar doesn't place it. */
    bool isHeld() const noexcept { return held; }

    /** Ends a drag without moving the effect, for when the chain has changed in the meantime. */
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
    int grabbedAtX = 0; // where the mouse holds the tab, from its left edge
    juce::Time lastMoveTime;
    juce::Time settledTime; // when a tab is closed, the ones after it show other effects than a quick next click is meant for

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VTTabBarButton)
};

}
