#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Rack
{

/** The name of a stereo pair, which says only once what its channels' names share: "Analog In 1-2". */
juce::String makePairName (const juce::String& first, const juce::String& second);

}
