#include "glue/sync/TreeReader.h"

#include "glue/sync/ByteReader.h"

#include <set>
#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

// Much more than the control application's tree has, but little enough to be applied at once.
constexpr int greatestDepth = 64;
constexpr int mostItems = 200000;
constexpr size_t mostNames = 20000;

/** The numbers by which the framework tells the kinds of values apart. */
enum class ValueKind : uint8_t
{
    int32 = 1,
    boolTrue = 2,
    boolFalse = 3,
    float64 = 4,
    string = 5,
    int64 = 6,
    array = 7,
    binary = 8
};

/** Reads a count or size. Each item takes at least a byte, so it can't exceed the remaining bytes. */
size_t readCount (ByteReader& reader)
{
    const auto numBytes = reader.readByte(); // its top bit is the number's sign
    size_t count = 0;

    if (numBytes > 4)
        throw std::logic_error ("Decoder unexpected count");

    for (int i = 0; i < numBytes; ++i)
        count |= static_cast<size_t> (reader.readByte()) << (8 * i);

    if (count > reader.getNumBytesLeft())
        throw std::logic_error ("Decoder unexpected count");

    return count;
}

juce::Identifier readName (ByteReader& reader)
{
    const auto name = reader.readText();

    if (name.isEmpty())
        throw std::logic_error ("Decoder unexpected empty name");

    return name;
}

/** Checks the size of a tree before anything is built: a few bytes can be inflated to millions of nodes. */
class SizeCheck
{
public:
    void checkNode (ByteReader& reader, int depth = 1)
    {
        countItem (depth);
        countName (reader);

        for (auto count = readCount (reader); count > 0; --count)
        {
            countName (reader);
            checkValue (reader, depth);
        }

        for (auto count = readCount (reader); count > 0; --count)
            checkNode (reader, depth + 1);
    }

private:
    void checkValue (ByteReader& reader, int depth)
    {
        countItem (depth);

        const auto size = readCount (reader);

        if (size == 0)
            return;

        auto value = reader.readBlock (size);

        if (static_cast<ValueKind> (value.readByte()) == ValueKind::array)
            for (auto count = readCount (value); count > 0; --count)
                checkValue (value, depth + 1);
    }

    void countItem (int depth)
    {
        if (depth > greatestDepth)
            throw std::logic_error ("Decoder unexpected depth");

        if (++numItems > mostItems)
            throw std::logic_error ("Decoder unexpected number of nodes and properties");
    }

    /** The framework keeps all names in one sorted list, so many different ones take long. */
    void countName (ByteReader& reader)
    {
        names.insert (reader.readText());

        if (names.size() > mostNames)
            throw std::logic_error ("Decoder unexpected number of names");
    }

    int numItems = 0;
    std::set<juce::String> names;
};

juce::var readValue (ByteReader& reader)
{
    const auto size = readCount (reader);

    if (size == 0)
        return {};

    auto value = reader.readBlock (size);

    switch (static_cast<ValueKind> (value.readByte()))
    {
        case ValueKind::int32:
            return static_cast<int> (value.readUint32());
        case ValueKind::int64:
            return static_cast<juce::int64> (value.readUint64());
        case ValueKind::boolTrue:
            return true;
        case ValueKind::boolFalse:
            return false;
        case ValueKind::float64:
            return value.readDouble();
        case ValueKind::string:
            return value.readText();
        case ValueKind::binary:
            return { value.getPosition(), value.getNumBytesLeft() };

        case ValueKind::array:
        {
            juce::Array<juce::var> elements;

            for (auto count = readCount (value); count > 0; --count)
                elements.add (readValue (value));

            return elements;
        }
    }

    return {};
}

/** Each node is filled after it was appended: appending a full one would walk through all its children. */
void readContent (ByteReader& reader, juce::ValueTree& tree)
{
    for (auto count = readCount (reader); count > 0; --count)
    {
        const auto name = readName (reader);
        tree.setProperty (name, readValue (reader), nullptr);
    }

    for (auto count = readCount (reader); count > 0; --count)
    {
        juce::ValueTree child (readName (reader));
        tree.appendChild (child, nullptr);
        readContent (reader, child);
    }
}

juce::ValueTree readRoot (ByteReader& reader)
{
    try
    {
        auto unread = reader;
        SizeCheck().checkNode (unread);

        juce::ValueTree tree (readName (reader));
        readContent (reader, tree);
        return tree;
    }
    catch (const std::logic_error&)
    {
        return {};
    }
}

}

juce::ValueTree readTree (const void* data, size_t size)
{
    ByteReader reader (data, size);
    return readRoot (reader);
}

juce::ValueTree readWholeTree (const void* data, size_t size)
{
    ByteReader reader (data, size);
    const auto tree = readRoot (reader);
    return reader.getNumBytesLeft() == 0 ? tree : juce::ValueTree();
}

}
