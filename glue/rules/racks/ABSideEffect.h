#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Exchanges a rack's slots with the stored ones when the user switches between A and B. The first switch only stores
    them. It also acts while rules are suppressed. A bypassed rack stays bypassed, and this is sent to the interface.
*/
class ABSideEffect : public SideEffects
{
public:
    ABSideEffect (const juce::ValueTree& rack, Transmitter*);

    /** The node beside a rack that holds the slots of its other version. Invalid before the first switch. */
    static juce::ValueTree getStoredVersion (const juce::ValueTree& rack);

    /** Replaces the target's slots by copies of the source's. */
    static void copySlots (const juce::ValueTree& source, juce::ValueTree target);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void exchangeSlots();

    bool lastIsA;
};

}
