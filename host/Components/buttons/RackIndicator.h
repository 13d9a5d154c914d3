#pragma once

#include "host/Components/buttons/FxButton.h"
#include "host/model/PropertyAttachment.h"

namespace Vantor::Mirel
{

/** The FxButton of one rack of an input. Its power key shows and switches the rack's bypass, until the ChannelShell gives it
    another action, which switches the racks of both inputs of a pair.
*/
class RackIndicator : public juce::Component
{
public:
    RackIndicator (const juce::ValueTree& input, Rack);

    /** Switches the rack on or off, unless the input is unavailable. */
    void setBypassedFromToggle (bool isOn);

    void setAvailable (bool isAvailable) { fxButton.setAvailable (isAvailable); }

    void resized() override { fxButton.setBounds (getLocalBounds()); }

    FxButton fxButton;

private:
    PropertyAttachment bypass;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackIndicator)
};

}
