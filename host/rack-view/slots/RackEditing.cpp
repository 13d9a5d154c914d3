/*
 * Works out which effects the user may add, and adds, moves and removes the slots of a rack's
 * tree. Adding and moving also write visibleIdx, after the children have changed, so that it
 * refers to the new order. The null undo manager keeps these edits out of any undo history.
 */
#include "host/rack-view/slots/RackEditing.h"

#include "glue/device/FxTree.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"
#include "host/processor/FxCatalogue.h"

namespace Vantor::Mirel::RackEditing
{

std::vector<int> getOfferedTypes (const HostModel& model)
{
    std::vector<int> types (InterfaceTraits::allEffects.begin(), InterfaceTraits::allEffects.end());

    if (model.getLink().isChannel() || model.isChangingLink())
    {
        const DeviceDescription description (model.getDeviceTree());
        types = model.getVisibleTab() == HostModel::monitorTab ? description.monitorFxTypes : description.printFxTypes;
    }

    // An effect is not offered for either rack if the file of its installed Print build is gone.
    for (const auto& plugin : model.getInstalledEffects())
    {
        const auto installedType = FxCatalogue::typeForDisplayName (plugin.descriptiveName);

        std::erase_if (types, [&] (int type) {
            return type != installedType && FxTree::printVariantOf (type) == installedType && plugin.pluginFormatName != "VST3"
                   && ! juce::File::createFileWithoutCheckingPath (plugin.fileOrIdentifier).exists();
        });
    }

    return types;
}

void appendSlot (juce::ValueTree rack, int effectType)
{
    if (! rack.isValid())
        return;

    int number = 0;

    // Takes the lowest free number, so that names stay unique after removals: beside fx0 and fx2,
    // the new slot becomes fx1.
    while (rack.getChildWithName ("fx" + juce::String (number)).isValid())
        ++number;

    rack.appendChild (FxTree::writeDefaultParameters (effectType, "fx" + juce::String (number)), nullptr);
    rack.setProperty (Id::visibleIdx, rack.getNumChildren() - 1, nullptr);
}

void moveSlot (const juce::ValueTree& slot, int newIndex)
{
    if (auto rack = slot.getParent(); rack.isValid())
    {
        rack.moveChild (rack.indexOf (slot), newIndex, nullptr);
        // The index is read back instead of reusing newIndex, because moveChild puts the slot at
        // the end if newIndex is out of range.
        rack.setProperty (Id::visibleIdx, rack.indexOf (slot), nullptr);
    }
}

void removeSlot (const juce::ValueTree& slot)
{
    // A slot without a parent yields an invalid tree, on which removeChild does nothing.
    slot.getParent().removeChild (slot, nullptr);
}

}
