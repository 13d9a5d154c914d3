/*
 * Configures a toggle that switches on the press, and gives it the colours that ToggleLNF looks
 * up.
 */
#include "kit/widgets/buttons/LampToggle.h"

#include "kit/widgets/Palette.h"
#include "kit/widgets/ProTools.h"

namespace Vantor
{

// Creating lnf already calls lookAndFeelChanged, so lampColour must be initialised first, as the
// member order ensures.
LampToggle::LampToggle (SchemeColour colour, ToggleLNF::CaptionPlace captionPlace)
    : lampColour (colour), lnf (*this, std::make_unique<ToggleLNF> (captionPlace))
{
    setTriggeredOnMouseDown (true);
    ignoreCtrlClicks = hostIsProTools();
}

void LampToggle::lookAndFeelChanged()
{
    setColour (textColourId, Palette::text);
    setColour (tickColourId, lampColour);
    setColour (tickDisabledColourId, Palette::background);
}

}
