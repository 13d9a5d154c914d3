#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Lets the format of the optical input follow the signal found there, and marks the channels that the format has.
    It is installed on "hwin" of the desktop interface.
*/
class OpticalInFormatSideEffects : public SideEffects
{
public:
    OpticalInFormatSideEffects (const juce::ValueTree& hwin, Transmitter*);

private:
    void handlePropertyChange (const juce::Identifier&) override;
    void followDetectedSignal();
    void handleFormatChange();
};

}
