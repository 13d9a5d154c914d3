#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Holds the bypass of a print rack and of its first slot equal. Bypassing any other slot bypasses them too. */
class PrintRackBypassSideEffects : public SideEffects
{
public:
    PrintRackBypassSideEffects (const juce::ValueTree& rack, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
};

}
