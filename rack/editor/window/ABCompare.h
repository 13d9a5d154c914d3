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
    The rack knows only its letter; the other side's state lies here, and ends with the window.
*/
class ABCompare final : public juce::Component
{
public:
    ABCompare (RackProcessor&, RackPresets&);

    /** Without a stored side only the letter changes. */
    void swapABState();
    void copyABState();

    /** Shows the rack's letter. */
    void refreshABButtons();

    void lookAndFeelChanged() override;

private:
    struct Side
    {
        std::unique_ptr<EncodableDictionary> state;
        juce::File preset; // to which "Save" writes
    };

    void addLetter (CustomTextButton&, bool isB, int x);

    RackProcessor& rack;
    RackPresets& presets;
    Side otherSide;
    CustomTextButton aButton, bButton;
    CustomDrawableButton copyButton;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ABCompare)
};

}
