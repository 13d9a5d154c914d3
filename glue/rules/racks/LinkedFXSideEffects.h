#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Hands the stereo state of a plug-in's link to the linked input, and counts for every input how many plug-ins are
    linked to it. It is installed on the "Apps" below the root.

    "linkedFxChannel" is n for the input with index n - 1, -n for it and the next one, 0 for no link.
*/
class LinkedFXSideEffects : public SideEffects
{
public:
    LinkedFXSideEffects (const juce::ValueTree& apps, Transmitter*);

    /** Writes to every input how many plug-ins are linked to it. */
    static void countLinks (const juce::ValueTree& apps);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
};

}
