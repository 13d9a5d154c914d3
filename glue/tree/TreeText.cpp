#include "glue/tree/TreeText.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

bool isPrintable (const juce::var& value)
{
    return value.isString() || value.isInt() || value.isInt64() || value.isDouble() || value.isBool();
}

juce::String toText (const juce::var& value)
{
    if (value.isString())
        return "\"" + value.toString() + "\"";

    if (value.isBool())
        return value ? "true" : "false";

    return value.isDouble() ? juce::String (static_cast<double> (value)) : value.toString();
}

void write (juce::MemoryOutputStream& text, const juce::ValueTree& tree, const juce::String& indent)
{
    text << indent << "{ Ident : \"" << tree.getType().toString() << "\"\r\n";

    for (int i = 0; i < tree.getNumProperties(); ++i)
    {
        const auto name = tree.getPropertyName (i);
        const auto& value = tree[name];

        if (isPrintable (value))
            text << indent << "  {\"" << name.toString() << "\" : " << toText (value) << " }\r\n";
    }

    for (const auto& child : tree)
        write (text, child, indent + "  ");

    text << indent << "}\n";
}

}

juce::String toDebugString (const juce::ValueTree& tree, const juce::String& indent)
{
    juce::MemoryOutputStream text;
    write (text, tree, indent);
    return text.toUTF8();
}

bool findPathToType (const juce::ValueTree& tree, const juce::Identifier& type, juce::String& path)
{
    if (path.isEmpty())
        path = "/";

    if (tree.getChildWithName (type).isValid())
    {
        path += type.toString();
        return true;
    }

    for (const auto& child : tree)
    {
        if (! child.hasType (Id::dev) && findPathToType (child, type, path))
        {
            path = "/" + child.getType().toString() + path;
            return true;
        }
    }

    return false;
}

}
