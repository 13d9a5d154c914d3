#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Drawing
{

// The plates of the vintage effects as the rack shows them, 770 × 468 px, without their moving parts.
juce::Image drawKln4RackPlate();
juce::Image drawRtv2cRackPlate();
juce::Image drawVell5cRackPlate();

/** The lit face of the optical compressor's meter, without needle and glass. */
juce::Image drawVell5cMeterFace();

}
