/*
 * Pins down the binary form of a tree of values, which is a type byte followed by the content,
 * with numbers in little-endian order. Dictionaries and arrays hold a count and then their
 * members, each preceded by its size. The tests compare exact bytes, write and read a tree of all
 * types, and feed in odd or damaged blobs. Reading ends in a value, in null, or in a thrown const
 * char*.
 */
#include "kit/state/Encodable.h"

#include <gtest/gtest.h>

#include <random>

namespace Vantor::Test
{

namespace
{

using Bytes = std::vector<std::uint8_t>;

// Also checks that writing ends exactly where encodedSize said it would, so every test that writes
// a value tests the two against each other.
Bytes write (const Encodable& value)
{
    Bytes bytes (value.encodedSize());
    EXPECT_EQ (value.writeInPlace (bytes.data(), bytes.size()), bytes.data() + bytes.size());
    return bytes;
}

std::unique_ptr<Encodable> read (const Bytes& bytes)
{
    return Encodable::createFromDataBlob (bytes.data(), bytes.size());
}

// The keys are set out of order on purpose, and "B" and "b" differ only in case. That shows the
// order in which entries are written.
EncodableDictionary everyType()
{
    EncodableDictionary inner;
    inner.setDouble ("1", -20.5);

    auto array = std::make_unique<EncodableArray>();
    // An array owns its elements, so it gets a copy of the local dictionary.
    array->elements.push_back (inner.clone());
    array->elements.push_back (std::make_unique<EncodableValue<int>> (-7));

    EncodableDictionary dictionary;
    dictionary.setBool ("b", true);
    dictionary.setInt ("B", 4);
    dictionary.setString ("ab", "text");
    dictionary.set ("a", std::move (array));
    dictionary.set ("data", std::make_unique<EncodableDataCopy> (reinterpret_cast<const std::uint8_t*> ("\nA"), 2));
    return dictionary;
}

}

TEST (Encodable, writesTheKnownBytes)
{
    EncodableDictionary dictionary;
    EXPECT_EQ (write (dictionary), (Bytes { 5, 0, 0, 0, 0 }));

    dictionary.setInt ("a", 1);
    // After the type and the count come the key's length, 2 with its closing zero, the key, the
    // value's size, 5, and the value: 20 bytes together.
    EXPECT_EQ (write (dictionary), (Bytes { 5, 1, 0, 0, 0, 2, 0, 0, 0, 0x61, 0, 5, 0, 0, 0, 2, 1, 0, 0, 0 }));

    EXPECT_EQ (write (EncodableValue<bool> (true)), (Bytes { 1, 1 }));
    EXPECT_EQ (write (EncodableValue<double> (1.0)), (Bytes { 3, 0, 0, 0, 0, 0, 0, 0xf0, 0x3f }));
    EXPECT_EQ (write (EncodableString ("")), (Bytes { 4, 0, 0, 0, 0, 0 }));
    EXPECT_EQ (write (EncodableArray()), (Bytes { 6, 0, 0, 0, 0 }));

    // One byte less than the 20 that the dictionary needs.
    Bytes tooSmall (19);
    EXPECT_THROW (dictionary.writeInPlace (tooSmall.data(), tooSmall.size()), const char*);
}

TEST (Encodable, readsBackWhatItWrote)
{
    const auto original = everyType();
    const auto bytes = write (original);
    const auto copy = read (bytes);

    ASSERT_NE (copy, nullptr);
    // Equal bytes mean equal trees, so this compares all levels at once.
    EXPECT_EQ (write (*copy), bytes);
    EXPECT_EQ (write (*copy->clone()), bytes);

    const auto& dictionary = dynamic_cast<const EncodableDictionary&> (*copy);
    EXPECT_TRUE (dictionary.getBool ("b")->value);
    // An entry of another type is not converted: the bool gives null when asked for as a double.
    EXPECT_EQ (dictionary.getDouble ("b"), nullptr);
    EXPECT_EQ (dictionary.getString ("ab")->text, "text");
    EXPECT_EQ (copy->toString (0),
               "dict size: 5\n"
               "[B]  int: 4\n"
               "[a]  array size:2\n"
               "  [0]    dict size: 1\n"
               "    [1]      double: -20.5\n"
               "  [1]    int: -7\n"
               "[ab]  string: \"text\"\n"
               "[b]  bool: 1\n"
               "[data]  data ,size:2\n"
               "  0x0a'\n'\n"
               "  0x41'A'\n");
}

TEST (Encodable, toleratesWhatOlderReadersDid)
{
    // Unknown types and an empty blob give null and do not throw. A count with its highest bit set
    // reads as negative, and so as no entries.
    EXPECT_EQ (read ({ 0 }), nullptr);
    EXPECT_EQ (read ({ 8, 1 }), nullptr);
    EXPECT_EQ (read ({}), nullptr);
    EXPECT_EQ (write (*read ({ 5, 0, 0, 0, 0x80 })), (Bytes { 5, 0, 0, 0, 0 }));
    EXPECT_TRUE (dynamic_cast<EncodableValue<bool>&> (*read ({ 1, 7 })).value);

    // The same key twice, then an entry of no known type.
    const auto twice = read ({ 5, 3, 0, 0, 0,
                               2, 0, 0, 0, 'a', 0, 2, 0, 0, 0, 1, 0,
                               2, 0, 0, 0, 'a', 0, 2, 0, 0, 0, 1, 1,
                               2, 0, 0, 0, 'c', 0, 2, 0, 0, 0, 9, 1 });
    const auto& dictionary = dynamic_cast<const EncodableDictionary&> (*twice);
    // Of three entries one remains: the second "a" replaces the first, and the one with type 9 is
    // dropped.
    EXPECT_EQ (dictionary.entries.size(), 1u);
    EXPECT_TRUE (dictionary.getBool ("a")->value);
}

TEST (Encodable, damagedBlobsThrowOrReadAsLess)
{
    // A bool with a byte too many, an int with a byte too few, and data that claims far more bytes
    // than follow.
    EXPECT_THROW (read ({ 1, 0, 0 }), const char*);
    EXPECT_THROW (read ({ 2, 1, 0, 0 }), const char*);
    EXPECT_THROW (read ({ 7, 0xff, 0xff, 0xff, 0x7f }), const char*);

    // The innermost of the nested arrays. Each turn of the loop wraps it in another array of one
    // element, which adds 9 bytes, so the size soon needs its second byte.
    Bytes nested { 6, 0, 0, 0, 0 };

    for (int depth = 1; depth < 64; ++depth)
    {
        const auto size = static_cast<std::uint8_t> (nested.size()), high = static_cast<std::uint8_t> (nested.size() >> 8);
        nested.insert (nested.begin(), { 6, 1, 0, 0, 0, size, high, 0, 0 });
    }

    // 64 levels can be read, and one more must throw. The limit keeps a small blob from using up
    // the stack.
    EXPECT_NE (read (nested), nullptr);
    nested.insert (nested.begin(), { 6, 1, 0, 0, 0, static_cast<std::uint8_t> (nested.size()), static_cast<std::uint8_t> (nested.size() >> 8), 0, 0 });
    EXPECT_THROW (read (nested), const char*);

    // The sanitisers tell whether any of these reads outside its bytes.
    const auto whole = write (everyType());
    // A fixed seed gives the same blobs on every run, so a failure can be repeated.
    std::minstd_rand random (1);

    for (int i = 0; i < 20000; ++i)
    {
        auto damaged = whole;
        damaged[random() % damaged.size()] = static_cast<std::uint8_t> (random());
        // About one blob in four is also cut short, possibly to nothing.
        damaged.resize (random() % 4 == 0 ? random() % damaged.size() : damaged.size());
        // Gives up the spare memory behind the last byte, where a read too far could go unnoticed.
        damaged.shrink_to_fit();

        try
        {
            read (damaged);
        }
        catch (const char*)
        {
        }
    }
}

}
