#pragma once

#include "kit/effect/EffectDescription.h"

namespace Vantor
{

/** Makes the node that represents a plug-in instance in the device state. */
juce::ValueTree makeEffectNode (const EffectDescription&, const EffectBuild&, juce::AudioProcessor::WrapperType);

}
