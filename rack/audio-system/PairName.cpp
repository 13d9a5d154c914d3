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

/** Removes the last word if it is a number. Numbers are never shortened: "In 10" and "In 11" make "In 10-11". */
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
