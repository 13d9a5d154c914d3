#pragma once

#include <juce_data_structures/juce_data_structures.h>

/** Whether the interface's DSP has room for more effects. Message thread only. */
namespace Vantor::DspLoad
{

/** Percent of the DSP that one effect takes. Only the desktop interface has a budget; on others the cost is 0. */
float costOfEffect (int model, int sampleRate, int effectType, bool stereo) noexcept;

/** Whether one more effect on the input fits. False when the device has no such input. */
bool effectFits (const juce::ValueTree& device, int effectType, int inputIndex);

/** Whether the effects of the replacement fit in place of those in the input's "printFx" or "monitorFx" rack. */
bool rackReplacementFits (const juce::ValueTree& device, const juce::ValueTree& replacement,
                          int inputIndex, const juce::Identifier& rackType);

}
