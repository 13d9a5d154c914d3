/*
 * Reports clicks made with a modifier key, after the box has handled them as usual.
 */
#include "rack/editor/widgets/ModifierClickComboBox.h"

namespace Vantor::Rack
{

void ModifierClickComboBox::addModifierClickListener (ModifierClickListener* listener)
{
    if (listener != nullptr)
        modifierClickListeners.add (listener);
}

void ModifierClickComboBox::mouseDown (const juce::MouseEvent& event)
{
    Dropdown::mouseDown (event);

    // One key of the mask is enough. The checker ends the calls if a listener deletes the box.
    if (event.mods.testFlags (modifierMask))
        modifierClickListeners.callChecked (BailOutChecker (this), [this] (auto& listener) { listener.modifierClicked (*this); });
}

}
