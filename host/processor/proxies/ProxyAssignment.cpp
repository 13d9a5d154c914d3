#include "host/processor/proxies/ProxyAssignment.h"

#include "glue/tree/Identifiers.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

const juce::Identifier assignmentsType ("parameterProxies"), assignmentType ("fx");
const juce::Identifier proxiesName ("proxies"), valuesName ("values"), newValuesName ("newValues");

std::optional<float> readValue (const juce::var& values, int index)
{
    const auto value = index < values.size() ? values[index] : juce::var();
    const float number = value;
    return value.isDouble() && number >= 0.0f && number <= 1.0f ? std::optional (number) : std::nullopt;
}

}

juce::ValueTree ProxyAssignment::write (const std::vector<ProxyAssignment>& assignments)
{
    juce::ValueTree written (assignmentsType);

    for (const auto& assignment : assignments)
    {
        juce::StringArray proxies;
        juce::Array<juce::var> values, newValues;

        for (const auto& parameter : assignment.parameters)
        {
            if (parameter.isNew)
                newValues.add (proxies.size());

            proxies.add (juce::String (parameter.proxy));
            values.add (parameter.value.has_value() ? juce::var (static_cast<double> (*parameter.value)) : juce::var());
        }

        written.appendChild ({ assignmentType,
                               { { Id::index, assignment.slotIndex },
                                 { Id::pluginType, assignment.effectType },
                                 { proxiesName, proxies.joinIntoString (" ") },
                                 { valuesName, values },
                                 { newValuesName, newValues } } },
                             nullptr);
    }

    return written;
}

std::vector<ProxyAssignment> ProxyAssignment::read (const juce::ValueTree& project)
{
    std::vector<ProxyAssignment> assignments;

    for (const auto& written : project.getChildWithName (assignmentsType))
    {
        ProxyAssignment assignment { .slotIndex = written[Id::index], .effectType = written[Id::pluginType], .parameters = {} };

        for (const auto& proxy : juce::StringArray::fromTokens (written[proxiesName].toString(), " ", {}))
        {
            const auto index = static_cast<int> (assignment.parameters.size());
            const auto value = readValue (written[valuesName], index);
            const auto isNew = value.has_value() && written[newValuesName].indexOf (index) >= 0;
            assignment.parameters.push_back ({ .proxy = proxy.getIntValue(), .value = value, .isNew = isNew });
        }

        // Older projects can list stale assignments before the current one of a slot, so the last one wins.
        std::erase_if (assignments, [&] (const auto& other) { return other.slotIndex == assignment.slotIndex; });
        assignments.push_back (std::move (assignment));
    }

    return assignments;
}

}
