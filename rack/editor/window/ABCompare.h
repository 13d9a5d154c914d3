#pragma once

#include "kit/state/Encodable.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "kit/widgets/buttons/CustomTextButton.h"

#include <memory>

namespace Vantor::Rack
{

class RackPresets;
class RackProcessor;

/** The buttons A and B, and between them an arrow that copies the current side to the other one and switches to it.

    The rack's state contains only the letter of the current side. The state of the other side is kept here, so it is
    lost when the window closes. RackEditor owns this object. Message thread.
*/
class ABCompare final : public juce::Component
{
public:
    ABCompare (RackProcessor&, RackPresets&);
    ~ABCompare() override;

    /** Switches to the other side. If that has no state yet, only the letter changes. */
    void swapABState();
    void copyABState();

    /** Shows which side is current. */
    void refreshABButtons();

    void lookAndFeelChanged() override;

private:
    struct Side
    {
        std::unique_ptr<EncodableDictionary> state;
        juce::File preset; // the file to which "Save" writes on this side
    };

    void addLetter (CustomTextButton&, bool isB, int x);
    Side getCurrentSide() const;

    RackProcessor& rack;
    RackPresets& presets;
    Side otherSide;
    CustomTextButton aButton, bButton;
    CustomDrawableButton copyButton;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ABCompare)
};

}
