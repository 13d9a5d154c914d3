#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Holds an input's gain inside the range of its preamp, and the gains of two grouped inputs at the same distance. */
class PreampSideEffects : public SideEffects
{
public:
    PreampSideEffects (const juce::ValueTree& input, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void initialise() override;
    void handleGainChange();
    void recheckGroup (bool isGroupChange);

    // All gains are in display units.
    PreampModels::Active preamp;
    juce::Range<float> gainRange;
    float groupGainOffset = 0.0f; // from this input to its partner
    bool isGrouped = false;
    bool isMovingPartner = false;
};

}
