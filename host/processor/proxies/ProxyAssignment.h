#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** Which proxies stand in for the parameters of an effect, and with which values. Projects hold it beside the racks:
    automation is written for the proxies and has to find the same parameters again, and a DAW asks for their values
    long before the effect is loaded.
*/
struct ProxyAssignment
{
    struct Parameter
    {
        int proxy = -1; // its index; -1 for none
        std::optional<float> value; // older projects have none
        bool isNew = false; // the DAW has set it while the effect was not there, so the slot doesn't hold it
    };

    int slotIndex = 0;
    int effectType = 0;
    std::vector<Parameter> parameters; // in the plug-in's order

    static juce::ValueTree write (const std::vector<ProxyAssignment>&);

    /** At most one for each slot; none for projects that don't know of it yet. The indices can be any. */
    static std::vector<ProxyAssignment> read (const juce::ValueTree& project);
};

}
