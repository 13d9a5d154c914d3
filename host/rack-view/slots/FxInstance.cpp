/*
 * Builds one slot of a rack around a thumbnail, whose node says which slot it is. A click on the
 * bypass button writes to the tree, and the two attachments report the values they follow to
 * showBypass, which sets the button. The slot watch calls refresh when the type, the overload mark
 * or the children change. Deleting goes through a dialog and then to RackEditing.
 */
#include "host/rack-view/slots/FxInstance.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"
#include "host/rack-view/slots/RackEditing.h"

namespace Vantor::Mirel
{

FxInstance::FxInstance (const juce::ValueTree& node, bool isPreamp)
    : thumbnail (node, isPreamp),
      bypass (Id::bypassed, [this] (const juce::var& value) { showBypass (value); }),
      bypassParameter (Id::value, [this] (const juce::var& value) { showBypass (value); }),
      slotWatch ({ .properties = { Id::pluginType, Id::bypassedDueToOverload }, .children = true }, [this] { refresh(); })
{
    thumbnail.setBounds (0, 0, 106, 64);
    addAndMakeVisible (thumbnail);
}

FxInstance::FxInstance (const juce::ValueTree& slot, const HostModel& model, DialogComponent& dialog) : FxInstance (slot, false)
{
    const juce::Colour hover (0xff84848c);

    describe (bypassButton, "Bypass");
    bypassButton.setImages (createIcon (Icon::power, juce::Colours::white).get(), createIcon (Icon::power, hover).get(),
                            nullptr, nullptr, createIcon (Icon::power, HostPalette::outline).get());
    bypassButton.setToggleable (true);
    bypassButton.setBounds (108, 4, 24, 28);
    // The toggle state stands for "bypassed", so a click writes the opposite of what is shown:
    // true while the button is off.
    bypassButton.onClick = [this] { bypass.write (! bypassButton.getToggleState()); };
    addChildComponent (bypassButton);

    describe (deleteButton, "Delete");
    deleteButton.setImages (createIcon (Icon::bin, HostPalette::outline).get(), createIcon (Icon::bin, hover).get());
    deleteButton.setBounds (108, 35, 24, 28);
    deleteButton.onClick = [this, &model, &dialog] {
        // Checked at the click, since the link can begin to change long after the slot was made.
        if (! model.isChangingLink())
            confirmDelete (dialog);
    };
    addChildComponent (deleteButton);

    slotWatch.attachTo (slot);
    bypass.attachTo (slot);
    refresh();

    // With fixed print effects the button starts from the bypass of the rack, the slot's parent.
    // This comes last so that it overrides the state set above.
    if (model.getDeviceDescription().lists.fixedPrintFx)
        showBypass (slot.getParent()[Id::bypassed]);
}

void FxInstance::setFixed (bool isFixed)
{
    // The button starts hidden and only this method shows it. A node without a type has nothing to
    // delete.
    deleteButton.setVisible (! isFixed && getNode().hasProperty (Id::pluginType));
}

void FxInstance::refresh()
{
    bypassButton.setVisible (getNode().hasProperty (Id::pluginType) && ! getNode()[Id::bypassedDueToOverload]);
    thumbnail.refresh();

    // The button also follows the effect's own bypass, which the DAW can automate. At first it shows the slot's bypass.
    const auto parameter = getNode().getChildWithName (Id::parameters).getChildWithName (Id::Bypass);

    // Other changes lead here too. Without this test they would show the slot's bypass again, in
    // place of a value that the effect has reported since.
    if (parameter != bypassParameter.getNode())
    {
        bypassParameter.attachTo (parameter);
        bypass.refresh();
    }
}

void FxInstance::showBypass (bool isBypassed)
{
    // No notification, so that showing a value is not taken for a click and written back.
    bypassButton.setToggleState (isBypassed, juce::dontSendNotification);
    thumbnail.repaint();
}

void FxInstance::confirmDelete (DialogComponent& dialog) const
{
    // The answer must not refer to this component, which is deleted with its slot.
    const auto onResult = [slot = getNode()] (bool accepted, bool) {
        if (accepted)
            RackEditing::removeSlot (slot);
    };

    dialog.ask ({ .title = "Confirm",
                  .message = DialogComponent::plainText ("Are you sure you want to delete this plugin from Vantor Mirel?"),
                  .yesText = "Yes",
                  .noText = "Cancel",
                  .onResult = onResult });
}

}
