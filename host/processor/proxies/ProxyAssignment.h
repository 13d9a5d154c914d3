#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** Records which proxies stand in for an effect's parameters, and their values. Projects store it beside the racks,
    because automation is written for the proxies and must reach the same parameters again, and because a DAW asks for
    their values long before the effect is loaded.
*/
struct ProxyAssignment
{
    struct Parameter
    {
        int proxy = -1; // the proxy's index, or -1 for none
        std::optional<float> value; // older projects have none
        bool isNew = false; // set by the DAW while the effect was not loaded, so the slot doesn't hold it
    };

    int slotIndex = 0;
    int effectType = 0;
    std::vector<Parameter> parameters; // in the plug-in's order

    static juce::ValueTree write (const std::vector<ProxyAssignment>&);

    /** Returns at most one assignment per slot, and none for older projects. The indices are not range-checked. */
    static std::vector<ProxyAssignment> read (const juce::ValueTree& project);
};

}
