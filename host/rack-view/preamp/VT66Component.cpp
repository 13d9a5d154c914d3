/*
 * Adds an impedance button to the vintage preamp. An attachment ties the button to the stored
 * property, so unlike the knobs it needs no callback here.
 */
#include "host/rack-view/preamp/VT66Component.h"

#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/input/PreampDials.h"

namespace Vantor::Mirel
{

using namespace PreampLayout;

VT66Component::VT66Component()
    : VintagePre ({ .modelId = PreampModels::vt66,
                    .background = "vt66",
                    .button = "vt66-button",
                    .dial = PreampDials::vt66,
                    .meter = VT66::meter,
                    .gainKnob = VT66::gainKnob,
                    .outputKnob = VT66::outputKnob,
                    .gainLinkButton = VT66::gainLinkButton,
                    .micOutputDb = -12.0,
                    .instrumentOutputDb = -12.0 }),
      impedanceAttachment (Id::impedance, impedanceButton)
{
    addPushButton (impedanceButton, "Low Impedance", VT66::impedanceButton);
}

void VT66Component::update()
{
    VintagePre::update();
    // The model's node can differ after each refresh, and is invalid while the input uses another
    // model, so the attachment has to follow it.
    impedanceAttachment.attachTo (getModelTree());
}

}
