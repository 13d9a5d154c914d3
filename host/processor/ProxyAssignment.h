#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

namespace Vantor::Mirel
{

/** Which proxies stand in for the parameters of an effect. Projects hold it beside the racks: automation is written for the
    proxies, and has to find the same parameters again.
*/
struct ProxyAssignment
{
    int slotIndex = 0;
    int effectType = 0;
    std::vector<int> proxies; // for each parameter of the plug-in, in its order; -1 for none

    static juce::ValueTree write (const std::vector<ProxyAssignment>&);

    /** None for projects that don't know of it yet. The numbers can be any. */
    static std::vector<ProxyAssignment> read (const juce::ValueTree& project);
};

}
