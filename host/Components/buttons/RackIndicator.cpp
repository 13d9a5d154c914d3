/*
 * Ties a rack's power key to the bypass property in the input's tree, with the meaning inverted:
 * the key is on while bypassed is false.
 */
#include "host/Components/buttons/RackIndicator.h"

#include "glue/tree/Identifiers.h"
#include "host/processor/EffectsChannel.h"

namespace Vantor::Mirel
{

RackIndicator::RackIndicator (const juce::ValueTree& input, Rack rack)
    : fxButton (rack), bypass (Id::bypassed, fxButton.powerButton, PropertyAttachment::Polarity::onIsFalse)
{
    addAndMakeVisible (fxButton);
    bypass.attachTo (input.getChildWithName (Id::FX).getChildWithName (rackType (rack)));
}

void RackIndicator::setBypassedFromToggle (bool isOn)
{
    if (fxButton.isEnabled())
        bypass.write (! isOn);
}

}
