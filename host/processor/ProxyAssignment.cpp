#include "host/processor/ProxyAssignment.h"

#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

namespace
{

const juce::Identifier assignmentsType ("parameterProxies"), assignmentType ("fx"), proxiesName ("proxies");

}

juce::ValueTree ProxyAssignment::write (const std::vector<ProxyAssignment>& assignments)
{
    juce::ValueTree written (assignmentsType);

    for (const auto& assignment : assignments)
    {
        juce::StringArray proxies;

        for (const auto proxy : assignment.proxies)
            proxies.add (juce::String (proxy));

        written.appendChild ({ assignmentType,
                               { { Id::index, assignment.slotIndex },
                                 { Id::pluginType, assignment.effectType },
                                 { proxiesName, proxies.joinIntoString (" ") } } },
                             nullptr);
    }

    return written;
}

std::vector<ProxyAssignment> ProxyAssignment::read (const juce::ValueTree& project)
{
    std::vector<ProxyAssignment> assignments;

    for (const auto& written : project.getChildWithName (assignmentsType))
    {
        assignments.push_back ({ written[Id::index], written[Id::pluginType], {} });

        for (const auto& proxy : juce::StringArray::fromTokens (written[proxiesName].toString(), " ", {}))
            assignments.back().proxies.push_back (proxy.getIntValue());
    }

    return assignments;
}

}
