/*
 * Shows an input's preamp models as a row of slots and outlines the one in use. A press writes the
 * slot's model to the active preamp's settings, changes to the watched input ask for a repaint,
 * and the outline is then looked up afresh.
 */
#include "host/rack-view/slots/PreampRack.h"

#include "glue/device/ActivePreamp.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

PreampRack::PreampRack (HostModel& modelToShow)
    : RackView (modelToShow, HostModel::preampTab),
      inputWatch ({ .properties = { Id::preampModel, Id::analogRefLevel } }, [this] { repaint(); })
{
    for (const int preampModel : { PreampModels::corvane, PreampModels::vt66, PreampModels::vt57 })
        insertSlot (*slots.add (new FxInstance ({ Id::FX, { { Id::pluginType, preampModel } } }, true)));
}

void PreampRack::setInput (const juce::ValueTree& input)
{
    inputWatch.attachTo (input);
    repaint();
}

const FxInstance* PreampRack::getChosenSlot() const
{
    // The model ID serves as the index, so the constructor must add the slots in the order of
    // their IDs. An ID outside the array gives null, and so no outline.
    return slots[PreampModels::Active (inputWatch.getNode()).getModelId()];
}

void PreampRack::selectSlot (FxInstance& slot)
{
    if (auto settings = PreampModels::Active (inputWatch.getNode()).getSettings(); settings.isValid() && ! model.isChangingLink())
        settings.setProperty (Id::preampModel, slot.getNode()[Id::pluginType], nullptr);
}

void PreampRack::resized()
{
    // The slots of preamps have no buttons beside their pictures.
    for (int i = 0; i < slots.size(); ++i)
        slots[i]->setBounds (getSlotBounds (i).withWidth (slots[i]->thumbnail.getWidth()));

    fitWidthTo (slots.size());
}

}
