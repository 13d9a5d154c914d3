#include "kit/state/StateChunk.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

namespace
{

/** Whether the text nests elements so deeply that reading it would exhaust the stack. A state is two deep. */
bool isTooDeep (const char* text, std::size_t size) noexcept
{
    int depth = 0;

    for (std::size_t i = 0; i + 1 < size; ++i)
    {
        if (text[i] == '<' && text[i + 1] != '?' && text[i + 1] != '!')
            depth += text[i + 1] == '/' ? -1 : 1;
        else if (text[i] == '/' && text[i + 1] == '>')
            --depth;

        if (depth > 64)
            return true;
    }

    return false;
}

}

juce::ValueTree readStateChunk (const void* data, std::size_t size)
{
    if (isTooDeep (static_cast<const char*> (data), size))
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

}
