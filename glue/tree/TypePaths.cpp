#include "glue/tree/TypePaths.h"

namespace Vantor
{

juce::String typePathOf (const juce::ValueTree& tree)
{
    const auto step = [] (const juce::ValueTree& node) { return node.getType().toString().replaceCharacter ('/', ':'); };

    if (! tree.isValid())
        return {};

    auto path = step (tree);

    for (auto node = tree.getParent(); node.getParent().isValid(); node = node.getParent())
        path = step (node) + "/" + path;

    return path;
}

juce::ValueTree findTreeByTypePath (const juce::String& path, const juce::ValueTree& root)
{
    auto node = root;

    for (const auto& step : juce::StringArray::fromTokens (path, "/", "\""))
    {
        if (step.isEmpty())
            return {};

        node = node.getChildWithName (step.replaceCharacter (':', '/'));
    }

    return node;
}

juce::ValueTree getOrCreateTreeByTypePath (const juce::String& path, const juce::ValueTree& root)
{
    auto node = root;

    for (const auto& step : juce::StringArray::fromTokens (path, "/", "\""))
        if (step.isNotEmpty())
            node = node.getOrCreateChildWithName (step.replaceCharacter (':', '/'), nullptr);

    return node;
}

}
