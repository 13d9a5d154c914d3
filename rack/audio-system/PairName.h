#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Rack
{

/** Returns the name of a stereo pair. What both channels' names begin with appears only once: "Analog In 1-2". */
juce::String makePairName (const juce::String& first, const juce::String& second);

}
