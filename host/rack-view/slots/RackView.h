#pragma once

#include "host/model/HostModel.h"
#include "host/rack-view/slots/FxInstance.h"

namespace Vantor::Mirel
{

/** A row of slots, the chosen one outlined in its tab's colour. Its owner sets the height, its slots make the width. */
class RackView : public juce::Component
{
public:
    RackView (HostModel&, HostModel::Tab);

    void paintOverChildren (juce::Graphics&) override;

protected:
    /** Returns the slot to outline, or null. */
    virtual const FxInstance* getChosenSlot() const = 0;
    virtual void selectSlot (FxInstance&) = 0;

    /** Adds a slot as a child component. A press on its picture selects it. */
    void insertSlot (FxInstance&);

    /** Returns the slot whose picture was pressed, or null for any other event. */
    static FxInstance* getPressedSlot (const juce::MouseEvent&);

    juce::Rectangle<int> getSlotBounds (int position) const;
    void fitWidthTo (int numSlots);

    HostModel& model;
    juce::OwnedArray<FxInstance> slots;

private:
    const HostModel::Tab tab;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackView)
};

}
