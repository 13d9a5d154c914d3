#pragma once

#include "host/model/HostModel.h"
#include "host/rack-view/slots/FxInstance.h"

namespace Vantor::Mirel
{

/** A row of slots, the chosen one outlined in its tab's colour. It is given its height, and takes the width that it needs. */
class RackView : public juce::Component
{
public:
    RackView (HostModel&, HostModel::Tab);

    void paintOverChildren (juce::Graphics&) override;

protected:
    /** Null when no outline is to be drawn. */
    virtual const FxInstance* getChosenSlot() const = 0;
    virtual void selectSlot (FxInstance&) = 0;

    /** Makes the slot a child whose picture chooses it. */
    void insertSlot (FxInstance&);

    /** The slot whose picture was pressed; null for any other event. */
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
