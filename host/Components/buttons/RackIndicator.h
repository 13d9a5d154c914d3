#pragma once

#include "host/Components/buttons/FxButton.h"
#include "host/model/PropertyAttachment.h"

namespace Vantor::Mirel
{

/** The keys of one rack of an input. The power key shows whether the rack is on, and switches it; an owner that switches
    both racks of a pair gives it another action.
*/
class RackIndicator : public juce::Component
{
public:
    RackIndicator (const juce::ValueTree& input, Rack);

    /** Does nothing while the input is not available. */
    void setBypassedFromToggle (bool isOn);

    void setAvailable (bool isAvailable) { fxButton.setAvailable (isAvailable); }

    void resized() override { fxButton.setBounds (getLocalBounds()); }

    FxButton fxButton;

private:
    PropertyAttachment bypass;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackIndicator)
};

}
