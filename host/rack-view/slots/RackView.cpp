/*
 * Lays out a row of slots in proportion to its height, passes presses on their pictures to the
 * subclass, and outlines the slot that the subclass names as chosen.
 */
#include "host/rack-view/slots/RackView.h"

#include "host/rack-view/slots/TabColour.h"

namespace Vantor::Mirel
{

RackView::RackView (HostModel& modelToShow, HostModel::Tab ownTab) : model (modelToShow), tab (ownTab) {}

void RackView::insertSlot (FxInstance& slot)
{
    slot.thumbnail.addMouseListener (this, false);
    slot.thumbnail.setTriggeredOnMouseDown (true);
    slot.thumbnail.onClick = [this, &slot] { selectSlot (slot); };
    addAndMakeVisible (slot);
}

FxInstance* RackView::getPressedSlot (const juce::MouseEvent& event)
{
    // Relies on the picture being a direct child of its slot; for other parents the cast gives
    // null.
    return dynamic_cast<FxInstance*> (event.eventComponent->getParentComponent());
}

juce::Rectangle<int> RackView::getSlotBounds (int position) const
{
    const auto scale = static_cast<float> (getHeight()) / 88.0f;
    const auto scaled = [scale] (int length) { return static_cast<int> (static_cast<float> (length) * scale); };
    // The left margin of 12 doesn't scale. Slot 1 has its x at 171 for a height of 88, and at 91
    // for 44, where 79.5 is cut to 79.
    return { 12 + scaled (159 * position), scaled (12), scaled (135), scaled (64) };
}

void RackView::fitWidthTo (int numSlots)
{
    // The place after the last slot marks the width: three slots at a height of 88 need 489
    // pixels.
    setSize (getSlotBounds (numSlots).getX(), getHeight());
}

void RackView::paintOverChildren (juce::Graphics& g)
{
    if (const auto* chosen = getChosenSlot(); chosen != nullptr && chosen->isVisible())
    {
        g.setColour (getTabColour (model, tab));
        g.drawRect (chosen->getBounds().expanded (1), 2);
    }
}

}
