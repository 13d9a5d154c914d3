#include "rack/audio-system/PairName.h"

#include <cstdint>
#include <cstdlib>
#include <utility>

namespace Vantor::Rack
{

namespace
{

bool beginsWithInteger (const juce::String& text)
{
    char* end = nullptr;
    const auto number = std::strtoll (text.toRawUTF8(), &end, 10);
    return end != text.toRawUTF8() && std::in_range<std::int32_t> (number);
}

/** The name without a last word that is a number. Such a word is never shortened: 10 and 11 don't make "10-1". */
juce::String withoutNumber (const juce::String& name)
{
    auto start = name.length();

    while (start > 0 && ! juce::CharacterFunctions::isWhitespace (name[start - 1]))
        --start;

    return beginsWithInteger (name.substring (start)) ? name.substring (0, start) : name;
}

}

juce::String makePairName (const juce::String& first, const juce::String& second)
{
    const auto left = first.trimEnd(), right = second.trimEnd();

    if (beginsWithInteger (left) && beginsWithInteger (right))
        return left + "-" + right;

    const auto leftStem = withoutNumber (left), rightStem = withoutNumber (right);
    int numShared = 0;

    while (numShared < leftStem.length() && leftStem[numShared] == rightStem[numShared])
        ++numShared;

    const auto rest = right.substring (numShared);
    return rest.isEmpty() ? left : left + "-" + rest;
}

}
