#pragma once

#include "rack/editor/window/VTTabBarButton.h"

#include <utility>

namespace Vantor::Rack
{

/** A tab for each slot of the chain, and a button that asks for one more.

    The bar changes nothing of the rack. It notes what a person has asked for and sends a synchronous change message,
    in which its listener takes the requests and may delete tabs.
*/
class VTTabbedButtonBar final : public juce::Component,
                                public juce::ChangeBroadcaster
{
public:
    static constexpr int maxNumTabs = 6;

    /** The tabs shrink, as far as they can, to leave this much of the bar's right end free. */
    explicit VTTabbedButtonBar (int rightMargin = 0);

    /** Appends a tab, unless the name is empty. The first one becomes the current tab. */
    void addTab (const juce::String& name, SchemeColour);
    void removeTab (int index);
    void setTabName (int index, const juce::String&);

    /** The same tab stays the current one. */
    void moveTab (int from, int to);

    /** An index without a tab selects none. */
    void setCurrentTabIndex (int index, bool broadcast);
    int getCurrentTabIndex() const noexcept { return currentTabIndex; }
    juce::String getCurrentTabName() const;

    int getNumTabs() const noexcept { return tabs.size(); }
    VTTabBarButton* getTabButton (int index) const noexcept { return tabs[index]; }
    int indexOfTabButton (const VTTabBarButton* tab) const noexcept { return tabs.indexOf (tab); }
    juce::Colour getTabBackgroundColour (int index) const;

    /** While a tab is held, the order of the tabs need not be that of the chain. */
    bool isAnyTabHeld() const;

    // Each gives the index of the tab, or 1 for the add-slot button, only once; -1 when nothing was asked for.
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
