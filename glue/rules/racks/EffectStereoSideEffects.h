#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps the effect racks of a stereo pair of inputs in step. The even input leads: joining the pair empties the racks of
    the other one, splitting it gives them copies of the leader's slots. It is installed on an input's effect channel ("FX").
*/
class EffectStereoSideEffects : public SideEffects
{
public:
    EffectStereoSideEffects (const juce::ValueTree& effectChannel, Transmitter*);

    /** The effect channel of the other input of the pair. */
    static juce::ValueTree getPartner (const juce::ValueTree& effectChannel);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void handlePropertyChange (const juce::Identifier&) override;
    void updateMixerChannel();
    void rebuildPartner();
};

}
