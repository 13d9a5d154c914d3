#pragma once

#include "kit/effect/EffectDescription.h"

namespace Vantor
{

/** The node with which a plug-in instance enters the device state. */
juce::ValueTree makeEffectNode (const EffectDescription&, const EffectBuild&, juce::AudioProcessor::WrapperType);

}
