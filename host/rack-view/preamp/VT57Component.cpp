/*
 * Adds a pad switch, in the form of a knob with two positions, to the vintage preamp. An edit
 * stores 0 or 1 through write(), and update() sets the knob from the stored value.
 */
#include "host/rack-view/preamp/VT57Component.h"

#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/input/PreampDials.h"

namespace Vantor::Mirel
{

using namespace PreampLayout;

VT57Component::VT57Component()
    : VintagePre ({ .modelId = PreampModels::vt57,
                    .background = "vt57",
                    .button = "vt57-button",
                    .dial = PreampDials::vt57,
                    .meter = VT57::meter,
                    .gainKnob = VT57::gainKnob,
                    .outputKnob = VT57::outputKnob,
                    .gainLinkButton = VT57::gainLinkButton,
                    .micOutputDb = -2.0,
                    .instrumentOutputDb = -10.0 }),
      padKnob (PreampDials::vt57Pad)
{
    addKnob (padKnob, "Preamp Pad", VT57::padKnob, [this] (double position) { write (Id::pad, juce::roundToInt (position)); });
    padKnob.setRange (0.0, 1.0, 1.0);
    // A drag of 50 px covers the whole range, so a short move is enough to switch.
    padKnob.setMouseDragSensitivity (50);
    padKnob.onReset = [this] { write (Id::pad, 0); };
}

void VT57Component::update()
{
    VintagePre::update();
    // An invalid tree gives a void property, which counts as no pad.
    padKnob.setValue (getModelTree()[Id::pad] ? 1.0 : 0.0, juce::dontSendNotification);
}

}
