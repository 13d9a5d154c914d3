/*
 * Keeps a row of slot components in step with the child nodes of one rack. A change in the tree or
 * the model leads to refresh, which reuses or makes the components and then lays them out in
 * resized. A drag moves only components: while draggedSlot is set, mouseDrag, resized and
 * getDropIndex work from its position, and the tree learns of the move in mouseUp through
 * RackEditing.
 */
#include "host/rack-view/slots/FxRack.h"

#include "glue/tree/Identifiers.h"
#include "host/rack-view/slots/RackEditing.h"

#include <algorithm>
#include <cstdlib>

namespace Vantor::Mirel
{

FxRack::FxRack (HostModel& modelToShow, Rack rackToShow, DialogComponent& dialogToUse)
    : RackView (modelToShow, rackToShow == Rack::print ? HostModel::printTab : HostModel::monitorTab),
      rack (rackToShow),
      dialog (dialogToUse),
      rackWatch ({ .properties = { Id::visibleIdx, Id::fixed }, .children = true }, [this] { refresh(); })
{
    insertSlot (addSlot);
    refresh();
}

bool FxRack::isLocked() const
{
    // Only the print rack is locked while the link changes; the monitor rack stays editable.
    return rack == Rack::print && model.isChangingLink();
}

void FxRack::refresh()
{
    const auto node = model.getRack (rack);
    const auto isFixed = isLocked() || node[Id::fixed];
    // Must be compared before arrangeSlots, which makes both numbers equal.
    const auto hasGrown = node.getNumChildren() > slots.size();

    rackWatch.attachTo (node);
    arrangeSlots (node);

    for (auto* slot : slots)
        slot->setFixed (isFixed);

    addSlot.setVisible (! isFixed && slots.size() < RackEditing::maxNumSlots);
    resized();

    // A new slot is appended on the right, so the view goes there. The position is past the end,
    // and the viewport limits it to the last one possible. This needs the width that resized has
    // just set.
    if (auto* viewport = findParentComponentOfClass<juce::Viewport>(); viewport != nullptr && hasGrown)
        viewport->setViewPosition (getWidth(), 0);
}

/** Makes a component for each new slot. The others keep theirs, so that a click or a drag on them goes on. */
void FxRack::arrangeSlots (const juce::ValueTree& node)
{
    // Components still in this array at the end of the method are deleted. If A, B, C becomes B,
    // D, then B is taken over, D is made, and A and C go.
    juce::OwnedArray<FxInstance> earlier;
    earlier.swapWith (slots);

    for (const auto& child : node)
    {
        // Trees compare equal when they refer to the same node, so two slots with the same effect
        // are still told apart.
        auto* const* found = std::find_if (earlier.begin(), earlier.end(), [&] (auto* slot) { return slot->getNode() == child; });

        if (found != earlier.end())
            slots.add (earlier.removeAndReturn (earlier.indexOf (*found)));
        else
            insertSlot (*slots.add (new FxInstance (child, model, dialog)));
    }
}

//==============================================================================
const FxInstance* FxRack::getChosenSlot() const
{
    if (draggedSlot != nullptr)
        return nullptr;

    // An index outside the array gives null, so a visibleIdx of -1, or of 3 with three slots,
    // chooses the slot that adds an effect.
    const auto* shown = slots[rackWatch.getNode()[Id::visibleIdx]];
    return shown != nullptr ? shown : &addSlot;
}

void FxRack::selectSlot (FxInstance& slot)
{
    // The adding slot is not in the array and is stored as -1, which getChosenSlot turns back into
    // that slot.
    if (auto node = rackWatch.getNode(); node.isValid())
        node.setProperty (Id::visibleIdx, slots.indexOf (&slot), nullptr);
}

void FxRack::resized()
{
    // The other slots leave a gap where the dragged one would land.
    const auto gap = draggedSlot != nullptr ? getDropIndex() : -1;
    int position = 0;

    for (auto* slot : slots)
    {
        if (slot != draggedSlot)
        {
            // With A, B, C, D, A dragged and the gap at 2, B gets position 0 and C 1; D skips 2
            // and gets 3.
            position += position == gap ? 1 : 0;
            slot->setBounds (getSlotBounds (position++));
        }
    }

    addSlot.setBounds (getSlotBounds (slots.size()).withWidth (addSlot.thumbnail.getWidth()));
    fitWidthTo (slots.size() + (addSlot.isVisible() ? 1 : 0));
    repaint();
}

//==============================================================================
int FxRack::getDropIndex() const
{
    // Walks right while the next position is nearer, which relies on positions that rise from left
    // to right. If slots lay 140 px apart, a left edge at 200 would give 1, as 60 is less than
    // both 200 and 80. Needs a dragged slot.
    int nearest = 0;
    const auto distanceTo = [this] (int position) { return std::abs (getSlotBounds (position).getX() - draggedSlot->getX()); };

    while (nearest + 1 < slots.size() && distanceTo (nearest + 1) < distanceTo (nearest))
        ++nearest;

    return nearest;
}

void FxRack::mouseDrag (const juce::MouseEvent& event)
{
    auto* const pressed = getPressedSlot (event);

    if (draggedSlot == nullptr)
    {
        // The adding slot is not in the array, so it can't be dragged. Up to 5 px sideways still
        // counts as a click.
        if (! slots.contains (pressed) || std::abs (event.getDistanceFromDragStartX()) <= 5 || isLocked())
            return;

        draggedSlot = pressed;
        draggedSlot->toFront (false);
        grabOffset = event.getMouseDownX();
        beginDragAutoRepeat (30); // so that a long rack scrolls while the mouse rests at its edge
    }

    // Measured in the rack's coordinates, because the slot itself moves under the mouse.
    const auto x = event.getEventRelativeTo (this).x - grabOffset;
    draggedSlot->setTopLeftPosition (juce::jlimit (getSlotBounds (0).getX(), getSlotBounds (slots.size() - 1).getX(), x),
                                     draggedSlot->getY());
    resized();

    if (auto* viewport = findParentComponentOfClass<juce::Viewport>())
        viewport->autoScroll (event.getEventRelativeTo (viewport).x, getHeight() / 2, 20, 20);
}

void FxRack::mouseUp (const juce::MouseEvent&)
{
    if (draggedSlot == nullptr)
        return;

    // The node and the index are read while draggedSlot is set, since getDropIndex needs it. It is
    // cleared before the move, so that a layout caused by the tree leaves no gap.
    const auto node = draggedSlot->getNode();
    const auto newIndex = getDropIndex();
    draggedSlot = nullptr;

    RackEditing::moveSlot (node, newIndex);
    // Needed even if the index is unchanged: it brings the dropped component back into line.
    resized();
}

}
