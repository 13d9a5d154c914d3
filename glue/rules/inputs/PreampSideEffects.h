#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps an input's gain inside its preamp's range, and the offset between the gains of two grouped inputs constant. */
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
