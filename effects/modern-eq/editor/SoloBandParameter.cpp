/*
 * Reads and writes the selected band through the processor, which keeps the soloed band and the
 * saved parameter together on a change.
 */
#include "effects/modern-eq/editor/SoloBandParameter.h"

#include "effects/modern-eq/SelvaneAudioProcessor.h"

namespace Vantor
{

SoloBandParameter::SoloBandParameter (SelvaneAudioProcessor& processor)
    : selvane (processor), saved (processor.bindable[processor.parameters.selectedBand])
{
}

float SoloBandParameter::getValue() const
{
    return static_cast<float> (selvane.getSelectedBand());
}

void SoloBandParameter::setValue (float band)
{
    // Rounds to the nearest band: 1.9 gives 2, where a plain cast would give 1.
    selvane.setSelectedBand (juce::roundToInt (band));
}

}
