#pragma once

#include "rack/editor/window/VTTabBarButton.h"

#include <utility>

namespace Vantor::Rack
{

/** Shows a tab for each slot of the chain, and a button to add an effect. RackEditor owns it. Message thread.

    The bar doesn't change the chain. It stores what a person has asked for and sends a synchronous change message, in
    which its listener takes the requests and may delete tabs.
*/
class VTTabbedButtonBar final : public juce::Component,
                                public juce::ChangeBroadcaster
{
public:
    static constexpr int maxNumTabs = 6;

    /** Tabs that would reach into the right margin become narrower, down to a limit. */
    explicit VTTabbedButtonBar (int rightMargin = 0);

    /** Appends a tab, unless the name is empty. The first tab becomes the current one. */
    void addTab (const juce::String& name, SchemeColour);
    void removeTab (int index);
    void setTabName (int index, const juce::String&);

    /** Changes the order of the tabs. The current tab stays the same, even if its index changes. */
    void moveTab (int from, int to);

    /** Selects a tab, or none if there is no tab at this index. */
    void setCurrentTabIndex (int index, bool broadcast);
    int getCurrentTabIndex() const noexcept { return currentTabIndex; }
    juce::String getCurrentTabName() const;

    int getNumTabs() const noexcept { return tabs.size(); }
    VTTabBarButton* getTabButton (int index) const noexcept { return tabs[index]; }
    int indexOfTabButton (const VTTabBarButton* tab) const noexcept { return tabs.indexOf (tab); }
    juce::Colour getTabBackgroundColour (int index) const;

    /** Whether the mouse holds a tab. Until it is released, the order of the tabs can differ from that of the chain. */
    bool isAnyTabHeld() const;

    // Each returns a person's request and forgets it: the index of the tab, or 1 for the button that adds an effect.
    // Without a request the result is -1.
    int takeBypassRequest() noexcept { return std::exchange (bypassRequest, -1); }
    int takeCloseRequest() noexcept { return std::exchange (closeRequest, -1); }
    int takeAddRequest() noexcept { return std::exchange (addRequest, -1); }

    void updateTabPositions (bool animate);
    void resized() override { updateTabPositions (false); }

private:
    friend class VTTabBarButton;

    static constexpr int gap = 2;

    double getTabScale() const;
    int getTabLength (int index, double scale) const;
    int findDropIndex (int draggedIndex, int mouseX) const;

    const int rightMargin;
    juce::OwnedArray<VTTabBarButton> tabs;
    IconButton addSlotButton { TRANS ("Add an effect"), { .normal = "add-slot" } };
    int currentTabIndex = -1;
    int bypassRequest = -1, closeRequest = -1, addRequest = -1;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VTTabbedButtonBar)
};

}
