#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Vantor
{

/** The type tag, which is the first byte of each value's blob. */
enum EncodableType : std::uint8_t
{
    EncodableType_bool = 1,
    EncodableType_int,
    EncodableType_double,
    EncodableType_string,
    EncodableType_dictionary,
    EncodableType_array,
    EncodableType_data
};

/** A tree of typed values with one compact binary form, the blob of older presets, projects and racks.

    Errors are thrown as pointers to their text: code that reads a file or a DAW's data must catch everything.
*/
class Encodable
{
public:
    explicit Encodable (EncodableType typeToUse) : type (typeToUse) {}
    virtual ~Encodable() = default;

    /** Reads one value, or returns nullptr if the data begin with no known type. Throws if they are damaged. */
    static std::unique_ptr<Encodable> createFromDataBlob (const std::uint8_t* data, std::size_t size);

    /** A deep copy that owns all its bytes. */
    virtual std::unique_ptr<Encodable> clone() const = 0;

    /** The blob's size in bytes. */
    virtual std::size_t encodedSize() const = 0;

    /** Writes the blob and returns the position after it. Throws when there is not enough room. */
    virtual std::uint8_t* writeInPlace (std::uint8_t* destination, std::size_t capacity) const = 0;

    /** Returns an indented, human-readable dump. */
    virtual std::string toString (int indent) const = 0;

    /** Writes the dump to the standard output. */
    void print (int indent) const;

    const EncodableType type;

protected:
    Encodable (const Encodable&) = default;
    Encodable& operator= (const Encodable&) = delete;
};

/** A bool, an int or a double. */
template <typename Value>
class EncodableValue final : public Encodable
{
public:
    explicit EncodableValue (Value valueToHold);

    std::unique_ptr<Encodable> clone() const override;
    std::size_t encodedSize() const override { return 1 + sizeof (Value); }
    std::uint8_t* writeInPlace (std::uint8_t* destination, std::size_t capacity) const override;
    std::string toString (int indent) const override;

    Value value;
};

class EncodableString final : public Encodable
{
public:
    explicit EncodableString (std::string textToHold) : Encodable (EncodableType_string), text (std::move (textToHold)) {}

    std::unique_ptr<Encodable> clone() const override;
    std::size_t encodedSize() const override { return text.size() + 6; }
    std::uint8_t* writeInPlace (std::uint8_t* destination, std::size_t capacity) const override;
    std::string toString (int indent) const override;

    std::string text;
};

class EncodableArray final : public Encodable
{
public:
    EncodableArray() : Encodable (EncodableType_array) {}
    EncodableArray (const EncodableArray&);

    std::unique_ptr<Encodable> clone() const override;
    std::size_t encodedSize() const override;
    std::uint8_t* writeInPlace (std::uint8_t* destination, std::size_t capacity) const override;
    std::string toString (int indent) const override;

    std::vector<std::unique_ptr<Encodable>> elements;
};

class EncodableDictionary final : public Encodable
{
public:
    EncodableDictionary() : Encodable (EncodableType_dictionary) {}
    EncodableDictionary (const EncodableDictionary&);

    std::unique_ptr<Encodable> clone() const override;
    std::size_t encodedSize() const override;
    std::uint8_t* writeInPlace (std::uint8_t* destination, std::size_t capacity) const override;
    std::string toString (int indent) const override;

    /** Returns the value of this key, or nullptr. The typed getters also return nullptr if the value has another type. */
    Encodable* find (const std::string& key) const;
    EncodableDictionary* getDictionary (const std::string& key) const;
    EncodableArray* getArray (const std::string& key) const;
    EncodableString* getString (const std::string& key) const;
    EncodableValue<double>* getDouble (const std::string& key) const;
    EncodableValue<int>* getInt (const std::string& key) const;
    EncodableValue<bool>* getBool (const std::string& key) const;

    /** Replaces an earlier value. */
    void set (const std::string& key, std::unique_ptr<Encodable> value);
    void setInt (const std::string& key, int value);
    void setBool (const std::string& key, bool value);
    void setDouble (const std::string& key, double value);
    void setString (const std::string& key, std::string value);
    void remove (const std::string& key);

    std::map<std::string, std::unique_ptr<Encodable>> entries;
};

/** Binary data that refers to bytes which must outlive it. */
class EncodableData : public Encodable
{
public:
    EncodableData (const std::uint8_t* bytesToUse, std::size_t numBytes)
        : Encodable (EncodableType_data), bytes (bytesToUse), size (numBytes)
    {
    }

    std::unique_ptr<Encodable> clone() const override;
    std::size_t encodedSize() const override { return size + 5; }
    std::uint8_t* writeInPlace (std::uint8_t* destination, std::size_t capacity) const override;
    std::string toString (int indent) const override;

    const std::uint8_t* const bytes;
    const std::size_t size;
};

/** Binary data that owns a copy of its bytes. */
class EncodableDataCopy final : public EncodableData
{
public:
    EncodableDataCopy (const std::uint8_t* bytesToCopy, std::size_t numBytes);

private:
    explicit EncodableDataCopy (std::vector<std::uint8_t> ownBytes);

    const std::vector<std::uint8_t> ownedBlock;
};

}
