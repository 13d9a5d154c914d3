#pragma once

#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/OwnedLookAndFeel.h"
#include "kit/widgets/buttons/CustomToggleButton.h"
#include "kit/widgets/buttons/ToggleLNF.h"

namespace Vantor
{

/** The switch of the modern windows: a lamp in a well, with its caption. It switches when the mouse is pressed. */
class LampToggle final : public CustomToggleButton
{
public:
    explicit LampToggle (SchemeColour lampColour, ToggleLNF::CaptionPlace = ToggleLNF::CaptionPlace::above);

    void lookAndFeelChanged() override;

private:
    const SchemeColour lampColour;
    OwnedLookAndFeel<ToggleLNF> lnf;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (LampToggle)
};

}
