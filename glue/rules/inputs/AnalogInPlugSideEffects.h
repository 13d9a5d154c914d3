#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Lets the kind of an analog input follow the plugs in its sockets, and remembers the one chosen for the XLR socket. */
class AnalogInPlugSideEffects : public SideEffects
{
public:
    AnalogInPlugSideEffects (const juce::ValueTree& input, Transmitter*);

private:
    void handlePropertyChange (const juce::Identifier&) override;
};

}
