#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps the levels below "mixers" on whole units. */
class RoundFaderValueSideEffects : public SideEffects
{
public:
    RoundFaderValueSideEffects (const juce::ValueTree& mixers, Transmitter*);

    /** Rounds a preamp's gain to the steps that its dial shows. */
    static float roundValue (const PreampModels::Active&, float value);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
};

}
