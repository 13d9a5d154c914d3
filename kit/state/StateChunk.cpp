#include "kit/state/StateChunk.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <string_view>

namespace Vantor
{

namespace
{

/** Whether reading the text could exhaust the stack: the parser recurses into elements, and into the entities of a
    document type, which can contain themselves. A state has some dozens of tags, and no document type.
*/
bool couldExhaustStack (std::string_view text) noexcept
{
    return std::count (text.begin(), text.end(), '<') > 1000 || text.find ("<!DOCTYPE") != std::string_view::npos;
}

}

juce::ValueTree readStateChunk (const void* data, std::size_t size)
{
    if (couldExhaustStack ({ static_cast<const char*> (data), size }))
        return {};

    const auto numBytes = static_cast<int> (std::min<std::size_t> (size, std::numeric_limits<int>::max()));
    const auto xml = juce::AudioProcessor::getXmlFromBinary (data, numBytes);

    if (xml == nullptr || xml->getChildByName ("PARAM") == nullptr)
        return {};

    auto state = juce::ValueTree::fromXml (*xml);

    for (auto parameter : state)
        if (! std::isfinite (static_cast<float> (parameter["value"])))
            parameter.removeProperty ("value", nullptr);

    return state;
}

juce::ValueTree getOrCreateParameterNode (juce::ValueTree& state, const juce::String& parameterId)
{
    auto node = state.getChildWithProperty ("id", parameterId);

    if (! node.isValid())
    {
        node = { "PARAM", { { "id", parameterId } } };
        state.appendChild (node, nullptr);
    }

    return node;
}

}
