#pragma once

#include "host/model/ModelWatch.h"
#include "host/rack-view/slots/RackView.h"

namespace Vantor::Mirel
{

/** The effects of the print or the monitor rack in their order, and a slot that adds one. Dragging a slot moves it. */
class FxRack final : public RackView
{
public:
    FxRack (HostModel&, Rack, DialogComponent&);

    void resized() override;
    void mouseDrag (const juce::MouseEvent&) override;
    void mouseUp (const juce::MouseEvent&) override;

private:
    const FxInstance* getChosenSlot() const override;
    void selectSlot (FxInstance&) override;

    void refresh();
    void arrangeSlots (const juce::ValueTree& node);
    bool isLocked() const;
    int getDropIndex() const;

    const Rack rack;
    DialogComponent& dialog;
    FxInstance addSlot { {}, false };
    SafePointer<FxInstance> draggedSlot; // follows the mouse, and is deleted if its node leaves the rack
    int grabOffset = 0; // px from the dragged slot's left edge to the mouse

    TreeWatch rackWatch;
    const ModelWatch modelWatch { model, [this] { refresh(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxRack)
};

}
