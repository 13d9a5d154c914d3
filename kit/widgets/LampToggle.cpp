/*
 * Sets up a toggle that switches on the press and sets ignoreCtrlClicks in Pro Tools;
 * lookAndFeelChanged assigns the palette and lamp colours to the button's colour ids.
 */
#include "kit/widgets/LampToggle.h"

#include "kit/widgets/Palette.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor
{

LampToggle::LampToggle (SchemeColour colour, ToggleLNF::CaptionPlace captionPlace)
    : lampColour (colour), lnf (*this, std::make_unique<ToggleLNF> (captionPlace))
{
    setTriggeredOnMouseDown (true);
    ignoreCtrlClicks = juce::PluginHostType().isProTools();
}

void LampToggle::lookAndFeelChanged()
{
    setColour (textColourId, Palette::text);
    setColour (tickColourId, lampColour);
    setColour (tickDisabledColourId, Palette::background);
}

}
