/*
 * Lays the tabs out in a row from the left, with the add button behind the last one, and keeps
 * track of the selected tab. Changes to the tabs go through updateTabPositions, which shrinks them
 * by one common scale if they don't fit. The selection is an index into the tabs, or -1 for none,
 * so it has to be corrected when tabs are removed or reordered.
 */
#include "rack/editor/window/VTTabbedButtonBar.h"

#include <algorithm>
#include <vector>

namespace Vantor::Rack
{

VTTabbedButtonBar::VTTabbedButtonBar (int marginToKeep)
    : rightMargin (marginToKeep)
{
    // Clicks beside the buttons go to whatever lies behind the bar, while the buttons still get
    // theirs.
    setInterceptsMouseClicks (false, true);
    setFocusContainerType (FocusContainerType::keyboardFocusContainer);

    addAndMakeVisible (addSlotButton);
    addSlotButton.setComponentID ("add-slot");
    addSlotButton.setTriggeredOnMouseDown (true);
    addSlotButton.onClick = [this] {
        // Has to be set before the message, since the listener takes the request during that call.
        addRequest = 1;
        sendSynchronousChangeMessage();
    };
}

void VTTabbedButtonBar::addTab (const juce::String& name, SchemeColour colour)
{
    if (name.isEmpty())
        return;

    addAndMakeVisible (tabs.add (std::make_unique<VTTabBarButton> (*this, name, colour)));

    // Nothing is selected after the current tab was removed either. The next added tab then makes
    // tab 0 the current one, even if others are there already.
    if (currentTabIndex < 0)
        setCurrentTabIndex (0, false);

    updateTabPositions (false);
}

void VTTabbedButtonBar::removeTab (int index)
{
    if (tabs[index] == nullptr)
        return;

    tabs.remove (index);
    updateTabPositions (false);

    // With tab 3 selected, removing tab 1 selects index 2, which is the same tab. Listeners get a
    // message even then. Removing the selected tab leaves none selected.
    if (index <= currentTabIndex)
        setCurrentTabIndex (index == currentTabIndex ? -1 : currentTabIndex - 1, true);
}

void VTTabbedButtonBar::setTabName (int index, const juce::String& name)
{
    if (auto* tab = tabs[index]; tab != nullptr && tab->getButtonText() != name)
    {
        tab->setButtonText (name);
        updateTabPositions (false);
    }
}

void VTTabbedButtonBar::moveTab (int from, int to)
{
    // The pointer identifies the tab across the move. Without a selection it is null, and indexOf
    // gives -1 again.
    const auto* current = tabs[currentTabIndex];
    tabs.move (from, to);
    currentTabIndex = tabs.indexOf (current);
    updateTabPositions (true);
}

void VTTabbedButtonBar::setCurrentTabIndex (int index, bool broadcast)
{
    auto* current = tabs[index];
    const auto newIndex = current != nullptr ? index : -1;

    // The index is stored before the message, so a listener already reads the new one. Selecting
    // the same index again sends nothing.
    if (std::exchange (currentTabIndex, newIndex) == newIndex)
        return;

    for (auto* tab : tabs)
        tab->setToggleState (tab == current, juce::dontSendNotification);

    if (broadcast)
        sendSynchronousChangeMessage();
}

juce::String VTTabbedButtonBar::getCurrentTabName() const
{
    const auto* tab = tabs[currentTabIndex];
    return tab != nullptr ? tab->getButtonText() : juce::String();
}

juce::Colour VTTabbedButtonBar::getTabBackgroundColour (int index) const
{
    const auto* tab = tabs[index];
    return tab != nullptr ? tab->getTabBackgroundColour() : juce::Colours::transparentBlack;
}

bool VTTabbedButtonBar::isAnyTabHeld() const
{
    return std::any_of (tabs.begin(), tabs.end(), [] (const auto* tab) { return tab->isHeld(); });
}

double VTTabbedButtonBar::getTabScale() const
{
    constexpr auto minimumScale = 0.7;

    // A width of 600, a margin of 100, a height of 30 and four tabs leave 600 - 100 - 8 - 30 =
    // 462. If the tabs want 550, the scale is 0.84. If they want 770, it would be 0.6 but stays at
    // 0.7, and the row reaches into the margin.
    const auto room = getWidth() - rightMargin - gap * tabs.size() - (tabs.size() < maxNumTabs ? getHeight() : 0);
    auto wanted = 0;

    for (const auto* tab : tabs)
        wanted += tab->getBestTabLength (getHeight());

    // Without tabs nothing is wanted, so the comparison fails and there is no division by zero.
    return wanted > std::max (room, 0) ? std::max (minimumScale, static_cast<double> (room) / wanted) : 1.0;
}

int VTTabbedButtonBar::getTabLength (int index, double scale) const
{
    return juce::roundToInt (scale * tabs[index]->getBestTabLength (getHeight()));
}

void VTTabbedButtonBar::updateTabPositions (bool animate)
{
    auto& look = getLookAndFeel();
    auto& animator = juce::Desktop::getInstance().getAnimator();
    const auto overlap = look.getTabButtonOverlap (getHeight()) + 2 * look.getTabButtonSpaceAroundImage();
    const auto scale = getTabScale();
    auto x = 0;

    for (int i = 0; i < tabs.size(); ++i)
    {
        auto* tab = tabs[i];
        const juce::Rectangle<int> place (x, 0, getTabLength (i, scale), getHeight());
        tab->overlapPixels = std::max (0, overlap / 2);
        x = place.getRight() + gap;

        // A held tab keeps its bounds, but x has already moved past its place, so the others leave
        // room for it.
        if (tab->isHeld())
            continue;

        if (! animate)
        {
            // An animation that is still running would otherwise move the tab away from its new
            // bounds.
            animator.cancelAnimation (tab, false);
            tab->setBounds (place);
        }
        else if (animator.getComponentDestination (tab) != place)
        {
            // Only starts for a new destination, so repeated calls during a drag don't begin the
            // movement again.
            animator.animateComponent (tab, place, 1.0f, 200, false, 3.0, 0.0);
        }
    }

    if (auto* current = tabs[currentTabIndex])
        current->toFront (false); // only the current tab can be dragged, and it must not disappear below others

    const auto side = static_cast<int> (0.7 * std::min (getWidth(), getHeight()));
    addSlotButton.setBounds (x, (getHeight() - side) / 2, side, side);
    addSlotButton.setVisible (tabs.size() < maxNumTabs);
}

/** Returns the index that a dragged tab gets. It only changes once the mouse is within the area that the tab would then
    have. So the tab never jumps back and forth between two places, however wide its neighbour is.
*/
int VTTabbedButtonBar::findDropIndex (int draggedIndex, int mouseX) const
{
    const auto scale = getTabScale();
    const auto length = getTabLength (draggedIndex, scale);
    // Where the dragged tab would start at each index, with the other tabs closed up. There is one
    // entry per tab.
    std::vector<int> starts { 0 };

    for (int i = 0; i < tabs.size(); ++i)
        if (i != draggedIndex)
            starts.push_back (starts.back() + getTabLength (i, scale) + gap);

    auto index = static_cast<std::size_t> (draggedIndex);

    // If the dragged tab is 50 wide and its right neighbour 100, the starts are 0 and 102. It
    // moves right from 102 on, but back only below 50. Between these it stays where it is.
    while (index + 1 < starts.size() && mouseX >= std::max (starts[index] + length, starts[index + 1]))
        ++index;

    while (index > 0 && mouseX < std::min (starts[index], starts[index - 1] + length))
        --index;

    return static_cast<int> (index);
}

}
