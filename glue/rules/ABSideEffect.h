#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Exchanges a rack's slots with the stored ones when the user switches between A and B. The first switch only stores
    them. Acts also while rules stand still.
*/
class ABSideEffect : public SideEffects
{
public:
    ABSideEffect (const juce::ValueTree& rack, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void exchangeSlots (juce::ValueTree abState);

    bool lastIsA;
};

}
