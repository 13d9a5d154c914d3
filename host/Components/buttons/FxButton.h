#pragma once

#include "host/Components/buttons/KeyButton.h"
#include "host/processor/Rack.h"

namespace Vantor::Mirel
{

/** The two keys of a rack in a channel strip, 52 × 18 px: one switches the rack on and off, one opens its tab. Neither changes
    its state by itself: the owner gives them their actions and shows what the device state says.
*/
class FxButton final : public juce::Component
{
public:
    explicit FxButton (Rack);

    /** Gives the power key its full colour while the rack's tab is open, otherwise a pale one. */
    void refresh();

    void setAvailable (bool isAvailable) { setEnabled (isAvailable); }

    void resized() override;

    KeyButton powerButton, openButton;

private:
    const juce::Colour colour;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxButton)
};

}
