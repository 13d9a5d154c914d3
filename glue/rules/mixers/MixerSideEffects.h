#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps a mixer channel in step with its stereo partner, and its stereo state with the same channel of the other mixers
    and with the input that feeds it.
*/
class MixerSideEffects : public SideEffects
{
public:
    MixerSideEffects (const juce::ValueTree& channel, Transmitter*);

protected:
    void handlePropertyChange (const juce::Identifier&) override;
    void initialise() override;

    /** Places the channel and its partner between left (0) and right (1). */
    virtual void updatePan (bool isStereo);

    /** Copies a value to the channels with the same index in the other mixers. */
    void copyToOtherMixers (const juce::Identifier& property, const juce::var& value);

private:
    void handleStereoChange (bool isStereo);

    juce::ValueTree getDevice() const;

    juce::ValueTree input;
    const int mixerIndex;
};

}
