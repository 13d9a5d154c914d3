/*
 * Turns a tree of typed values into one byte blob and back, and into a text dump. Every blob
 * starts with a type tag, and a nested value is preceded by its size in four bytes. Writing
 * depends on encodedSize() matching what writeInPlace() produces, because room is checked once per
 * value and the size prefixes come from it. Reading recurses through readValue(), handing each
 * nested value a reader confined to its own bytes, and throws string literals when sizes do not
 * fit.
 */
#include "kit/state/Encodable.h"

#include <algorithm>
#include <cstring>
#include <iostream>
#include <limits>
#include <sstream>
#include <type_traits>

namespace Vantor
{

namespace
{

// The outermost value has depth 1, so 64 levels are read and a 65th throws. This bounds the
// recursion, whose depth is set by the data.
constexpr int deepestNesting = 64;

// Two blanks per level. A negative indent is raised to 0 first, as the cast to an unsigned size
// would otherwise make it huge.
std::string indentation (int indent)
{
    return std::string (2 * static_cast<std::size_t> (std::max (0, indent)), ' ');
}

/** Writes the parts of one value's blob, whose numbers are little-endian. */
class Writer
{
public:
    Writer (const Encodable& value, std::uint8_t* destination, std::size_t capacity)
        : position (destination), end (destination + capacity)
    {
        // This is the only check of the room: the methods below write without one, so a value must
        // write exactly encodedSize() bytes.
        if (capacity < value.encodedSize())
            throw "Can't create in place, not enough room.";

        *position++ = value.type;
    }

    // Writes the lowest byte first and drops the bits above numBytes, whatever the byte order of
    // the machine: 0x0102 in four bytes becomes 02 01 00 00.
    void number (std::uint64_t bits, std::size_t numBytes)
    {
        for (std::size_t i = 0; i < numBytes; ++i)
            *position++ = static_cast<std::uint8_t> (bits >> (8 * i));
    }

    void count (std::size_t value) { number (value, 4); }

    void bytes (const void* source, std::size_t numBytes)
    {
        // Empty data may come with a null pointer, which memcpy must not be given even for zero
        // bytes.
        if (numBytes > 0)
            std::memcpy (position, source, numBytes);

        position += numBytes;
    }

    // The extra byte is the terminating zero that c_str() guarantees, so "ab" takes three bytes.
    void text (const std::string& source) { bytes (source.c_str(), source.size() + 1); }

    void sizedValue (const Encodable& value)
    {
        // The nested value writes itself with its own Writer, starting with its tag, and returns
        // where this one goes on. Its size has to come first, so it is computed before the value
        // is written.
        count (value.encodedSize());
        position = value.writeInPlace (position, static_cast<std::size_t> (end - position));
    }

    std::uint8_t* position;

private:
    std::uint8_t* const end;
};

/** Reads numbers and byte ranges from untrusted data, and never past its end. */
class Reader
{
public:
    Reader (const std::uint8_t* data, std::size_t size) : position (data), left (size) {}

    const std::uint8_t* bytes (std::size_t numBytes)
    {
        // Comparing with the bytes left, rather than moving the pointer first, keeps a huge size
        // from overflowing the address.
        if (numBytes > left)
            throw "Encodable createFromDataBlob size error\n";

        const auto* start = position;
        position += numBytes;
        left -= numBytes;
        return start;
    }

    std::uint64_t number (std::size_t numBytes)
    {
        const auto* source = bytes (numBytes);
        std::uint64_t bits = 0;

        // The cast comes before the shift because a byte would be promoted to int, too narrow for
        // the shifts of up to 56 bits that a double needs.
        for (std::size_t i = 0; i < numBytes; ++i)
            bits |= static_cast<std::uint64_t> (source[i]) << (8 * i);

        return bits;
    }

    std::size_t size() { return static_cast<std::size_t> (number (4)); }

    /** Reads a number of entries. A number with its top bit set counts as 0. */
    std::size_t count()
    {
        const auto value = size();
        return value > std::numeric_limits<std::int32_t>::max() ? 0 : value;
    }

    std::string key()
    {
        const auto length = size();
        const auto* start = bytes (length);
        // The key ends at its first zero, and the rest of its stated length is skipped: four bytes
        // holding "ab", a zero and "c" give "ab". A key without a zero, or of length 0, throws.
        const auto* end = std::find (start, start + length, std::uint8_t { 0 });

        if (end == start + length)
            throw "Encodable createFromDataBlob key error\n";

        return { start, end };
    }

    std::size_t remaining() const { return left; }

private:
    const std::uint8_t* position;
    std::size_t left;
};

// Declared early because containers and their values call each other. The reader is passed by
// value, so a nested value cannot move its parent's position.
std::unique_ptr<Encodable> readValue (Reader, int depth);

std::unique_ptr<Encodable> readSizedValue (Reader& reader, int depth)
{
    // The parent moves past all of the nested bytes at once. Whatever the nested value leaves
    // unread, or an unknown type, therefore does not disturb the entry that follows.
    const auto size = reader.size();
    return readValue ({ reader.bytes (size), size }, depth + 1);
}

std::unique_ptr<Encodable> readDictionary (Reader& reader, int depth)
{
    auto dictionary = std::make_unique<EncodableDictionary>();

    // A count larger than the data allow ends in a throw, as each entry consumes bytes and the
    // reader runs out.
    for (auto count = reader.count(); count > 0; --count)
    {
        auto key = reader.key();

        // An entry with an empty value or an unknown tag is left out together with its key. If a
        // key occurs twice, the later readable value wins.
        if (auto value = readSizedValue (reader, depth))
            dictionary->set (key, std::move (value));
    }

    return dictionary;
}

std::unique_ptr<Encodable> readArray (Reader& reader, int depth)
{
    auto array = std::make_unique<EncodableArray>();

    // Elements that cannot be identified are dropped and later ones move up, so an int, an unknown
    // value and a bool give an array of two.
    for (auto count = reader.count(); count > 0; --count)
        if (auto value = readSizedValue (reader, depth))
            array->elements.push_back (std::move (value));

    return array;
}

std::unique_ptr<Encodable> readValue (Reader reader, int depth)
{
    if (depth > deepestNesting)
        throw "Encodable createFromDataBlob nesting error\n";

    if (reader.remaining() == 0)
        return {};

    switch (reader.number (1))
    {
        case EncodableType_bool:
            // The tag is already consumed, so this counts the payload alone. Numbers must fill
            // their bytes exactly, whereas the types with a length or count tolerate bytes after
            // their content.
            if (reader.remaining() != 1)
                throw "EncodableType_bool createFromDataBlob size error\n";

            return std::make_unique<EncodableValue<bool>> (reader.number (1) != 0);

        case EncodableType_int:
            if (reader.remaining() != 4)
                throw "EncodableType_int createFromDataBlob size error\n";

            // Going through 32 unsigned bits restores the sign: FF FF FF FF becomes -1.
            return std::make_unique<EncodableValue<int>> (static_cast<int> (static_cast<std::uint32_t> (reader.number (4))));

        case EncodableType_double:
        {
            if (reader.remaining() != 8)
                throw "EncodableType_double createFromDataBlob size error\n";

            const auto bits = reader.number (8);
            double value;
            // Copies the bit pattern; a cast would convert the integer's numeric value instead.
            std::memcpy (&value, &bits, sizeof (value));
            return std::make_unique<EncodableValue<double>> (value);
        }

        case EncodableType_string:
        {
            // The length leaves out the terminating zero, which stays unread. Zeros inside the
            // text are kept, unlike in keys.
            const auto length = reader.size();
            const auto* text = reader.bytes (length);
            return std::make_unique<EncodableString> (std::string (text, text + length));
        }

        case EncodableType_dictionary:
            return readDictionary (reader, depth);

        case EncodableType_array:
            return readArray (reader, depth);

        case EncodableType_data:
        {
            const auto length = reader.size();
            // Copies the bytes, so the tree does not depend on the caller's buffer after reading.
            return std::make_unique<EncodableDataCopy> (reader.bytes (length), length);
        }

        default:
            return {};
    }
}

// Anything but bool and int is tagged as a double, so a further value type needs its own case
// here.
template <typename Value>
constexpr EncodableType typeOf = std::is_same_v<Value, bool>  ? EncodableType_bool
                                 : std::is_same_v<Value, int> ? EncodableType_int
                                                              : EncodableType_double;

}

std::unique_ptr<Encodable> Encodable::createFromDataBlob (const std::uint8_t* data, std::size_t size)
{
    return readValue ({ data, size }, 1);
}

void Encodable::print (int indent) const
{
    std::cout << toString (indent);
}

template <typename Value>
EncodableValue<Value>::EncodableValue (Value valueToHold) : Encodable (typeOf<Value>), value (valueToHold)
{
}

template <typename Value>
std::unique_ptr<Encodable> EncodableValue<Value>::clone() const
{
    return std::make_unique<EncodableValue> (value);
}

template <typename Value>
std::uint8_t* EncodableValue<Value>::writeInPlace (std::uint8_t* destination, std::size_t capacity) const
{
    Writer writer (*this, destination, capacity);
    std::uint64_t bits = 0;

    // A double keeps its bit pattern. A negative int is sign-extended to 64 bits, of which the
    // writer then keeps the low four bytes.
    if constexpr (std::is_same_v<Value, double>)
        std::memcpy (&bits, &value, sizeof (value));
    else
        bits = static_cast<std::uint64_t> (value);

    writer.number (bits, sizeof (Value));
    return writer.position;
}

template <typename Value>
std::string EncodableValue<Value>::toString (int indent) const
{
    const auto* label = type == EncodableType_bool ? "bool: " : type == EncodableType_int ? "int: "
                                                                                          : "double: ";

    std::ostringstream text;
    text << indentation (indent) << label << value << "\n";
    return text.str();
}

// The template's members are defined in this file, so other files can link only against the types
// instantiated here.
template class EncodableValue<bool>;
template class EncodableValue<int>;
template class EncodableValue<double>;

std::unique_ptr<Encodable> EncodableString::clone() const
{
    return std::make_unique<EncodableString> (text);
}

std::uint8_t* EncodableString::writeInPlace (std::uint8_t* destination, std::size_t capacity) const
{
    Writer writer (*this, destination, capacity);
    // The count excludes the final zero but encodedSize() includes it: "ab" takes 1 + 4 + 2 + 1 =
    // 8 bytes, which is its length plus 6.
    writer.count (text.size());
    writer.text (text);
    return writer.position;
}

std::string EncodableString::toString (int indent) const
{
    return indentation (indent) + "string: \"" + text + "\"\n";
}

EncodableArray::EncodableArray (const EncodableArray& other) : Encodable (other)
{
    // The elements are owned by unique pointers, so each is cloned. None may be null, here or when
    // encoding.
    for (const auto& element : other.elements)
        elements.push_back (element->clone());
}

std::unique_ptr<Encodable> EncodableArray::clone() const
{
    return std::make_unique<EncodableArray> (*this);
}

std::size_t EncodableArray::encodedSize() const
{
    // One byte for the tag and four for the count; each element adds four for its size. An array
    // of one bool takes 5 + 4 + 2 = 11 bytes.
    std::size_t size = 5;

    for (const auto& element : elements)
        size += 4 + element->encodedSize();

    return size;
}

std::uint8_t* EncodableArray::writeInPlace (std::uint8_t* destination, std::size_t capacity) const
{
    Writer writer (*this, destination, capacity);
    writer.count (elements.size());

    for (const auto& element : elements)
        writer.sizedValue (*element);

    return writer.position;
}

std::string EncodableArray::toString (int indent) const
{
    const auto blanks = indentation (indent);
    auto text = blanks + "array size:" + std::to_string (elements.size()) + "\n";

    for (std::size_t i = 0; i < elements.size(); ++i)
        text += blanks + "[" + std::to_string (i) + "]" + elements[i]->toString (indent + 1);

    return text;
}

EncodableDictionary::EncodableDictionary (const EncodableDictionary& other) : Encodable (other)
{
    for (const auto& [key, value] : other.entries)
        entries.emplace (key, value->clone());
}

std::unique_ptr<Encodable> EncodableDictionary::clone() const
{
    return std::make_unique<EncodableDictionary> (*this);
}

std::size_t EncodableDictionary::encodedSize() const
{
    std::size_t size = 5;

    // The 9 bytes are the key's length, its final zero and the value's size: 4 + 1 + 4. A single
    // bool under "a" makes 5 + 9 + 1 + 2 = 17 bytes.
    for (const auto& [key, value] : entries)
        size += 9 + key.size() + value->encodedSize();

    return size;
}

std::uint8_t* EncodableDictionary::writeInPlace (std::uint8_t* destination, std::size_t capacity) const
{
    Writer writer (*this, destination, capacity);
    writer.count (entries.size());

    // The map iterates in key order, so the order in which entries were set does not affect the
    // blob.
    for (const auto& [key, value] : entries)
    {
        // Unlike a string's length, a key's length includes the final zero, which Reader::key()
        // insists on finding within it.
        writer.count (key.size() + 1);
        writer.text (key);
        writer.sizedValue (*value);
    }

    return writer.position;
}

std::string EncodableDictionary::toString (int indent) const
{
    const auto blanks = indentation (indent);
    auto text = blanks + "dict size: " + std::to_string (entries.size()) + "\n";

    for (const auto& [key, value] : entries)
        text += blanks + "[" + key + "]" + value->toString (indent + 1);

    return text;
}

Encodable* EncodableDictionary::find (const std::string& key) const
{
    // Looks up without inserting, as operator[] would. The dictionary keeps ownership, so the
    // pointer dies when the entry is replaced or removed.
    const auto entry = entries.find (key);
    return entry != entries.end() ? entry->second.get() : nullptr;
}

// The casts pass on a null from find() and convert nothing: getDouble() on a stored int gives
// nullptr.
EncodableDictionary* EncodableDictionary::getDictionary (const std::string& key) const { return dynamic_cast<EncodableDictionary*> (find (key)); }
EncodableArray* EncodableDictionary::getArray (const std::string& key) const { return dynamic_cast<EncodableArray*> (find (key)); }
EncodableString* EncodableDictionary::getString (const std::string& key) const { return dynamic_cast<EncodableString*> (find (key)); }
EncodableValue<double>* EncodableDictionary::getDouble (const std::string& key) const { return dynamic_cast<EncodableValue<double>*> (find (key)); }
EncodableValue<int>* EncodableDictionary::getInt (const std::string& key) const { return dynamic_cast<EncodableValue<int>*> (find (key)); }
EncodableValue<bool>* EncodableDictionary::getBool (const std::string& key) const { return dynamic_cast<EncodableValue<bool>*> (find (key)); }

// Destroys any earlier value of the key, along with pointers that the getters returned for it. The
// new value must not be null, since encoding and cloning dereference it.
void EncodableDictionary::set (const std::string& key, std::unique_ptr<Encodable> value) { entries[key] = std::move (value); }
void EncodableDictionary::setInt (const std::string& key, int value) { set (key, std::make_unique<EncodableValue<int>> (value)); }
void EncodableDictionary::setBool (const std::string& key, bool value) { set (key, std::make_unique<EncodableValue<bool>> (value)); }
void EncodableDictionary::setDouble (const std::string& key, double value) { set (key, std::make_unique<EncodableValue<double>> (value)); }
void EncodableDictionary::setString (const std::string& key, std::string value) { set (key, std::make_unique<EncodableString> (std::move (value))); }
void EncodableDictionary::remove (const std::string& key) { entries.erase (key); }

std::unique_ptr<Encodable> EncodableData::clone() const
{
    return std::make_unique<EncodableDataCopy> (bytes, size);
}

std::uint8_t* EncodableData::writeInPlace (std::uint8_t* destination, std::size_t capacity) const
{
    Writer writer (*this, destination, capacity);
    writer.count (size);
    writer.bytes (bytes, size);
    return writer.position;
}

std::string EncodableData::toString (int indent) const
{
    const auto blanks = indentation (indent);
    auto text = blanks + "data ,size:" + std::to_string (size) + "\n";

    for (std::size_t i = 0; i < size; ++i)
    {
        constexpr auto digits = "0123456789abcdef";
        // The high digit comes first, then the raw character: byte 47 is shown as 0x2f'/'.
        text += blanks + "0x" + digits[bytes[i] / 16] + digits[bytes[i] % 16] + "'" + static_cast<char> (bytes[i]) + "'\n";
    }

    return text;
}

// Delegates so that the vector exists before the base class, whose pointer and size are const, has
// to be given them.
EncodableDataCopy::EncodableDataCopy (const std::uint8_t* bytesToCopy, std::size_t numBytes)
    : EncodableDataCopy (std::vector<std::uint8_t> (bytesToCopy, bytesToCopy + numBytes))
{
}

EncodableDataCopy::EncodableDataCopy (std::vector<std::uint8_t> ownBytes)
    : EncodableData (ownBytes.data(), ownBytes.size()), ownedBlock (std::move (ownBytes)) // a move keeps the bytes' address
{
}

}
