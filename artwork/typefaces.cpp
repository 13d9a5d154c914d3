#include "artwork/Sets.h"

#include <cstring>
#include <stdexcept>

namespace Vantor::Drawing
{

namespace
{

using juce::ByteOrder;

juce::uint8* findTable (juce::MemoryBlock& typeface, const char* name)
{
    auto* bytes = static_cast<juce::uint8*> (typeface.getData());

    for (int i = 0; i < ByteOrder::bigEndianShort (bytes + 4); ++i)
        if (auto* entry = bytes + 12 + 16 * i; std::memcmp (entry, name, 4) == 0)
            return entry;

    throw std::runtime_error ("a typeface lacks the table " + std::string (name));
}

void add (juce::uint8* number, juce::uint32 change)
{
    const auto sum = ByteOrder::swapIfLittleEndian (ByteOrder::bigEndianInt (number) + change);
    std::memcpy (number, &sum, sizeof (sum));
}

/** Windows takes the line height from other font metrics than other systems do, and in Roboto the two differ. This makes
    them equal; otherwise text would be an eighth larger on Linux than on Windows.
*/
void useHeightOnWindows (juce::MemoryBlock& typeface)
{
    auto* const bytes = static_cast<juce::uint8*> (typeface.getData());
    const auto contents = [bytes] (const juce::uint8* table) { return bytes + ByteOrder::bigEndianInt (table + 8); };

    auto* const line = findTable (typeface, "hhea");
    auto* const height = contents (line) + 4;
    const auto* const onWindows = contents (findTable (typeface, "OS/2")) + 74;
    const auto ascent = ByteOrder::bigEndianShort (onWindows), descent = ByteOrder::bigEndianShort (onWindows + 2);
    const auto change = (static_cast<juce::uint32> (ascent) << 16 | static_cast<juce::uint16> (-descent)) - ByteOrder::bigEndianInt (height);

    add (height, change);
    add (line + 4, change); // the table's checksum
    add (contents (findTable (typeface, "head")) + 8, 0 - 2 * change); // the whole file's checksum
}

}

/** Embeds the modern windows' typefaces, which a system may not have installed. */
void drawTypefaces (ArtworkWriter& writer)
{
    for (const auto* name : { "Roboto-Regular", "Roboto-Italic", "Roboto-Medium", "Roboto-MediumItalic", "Roboto-Bold" })
    {
        const auto files = juce::File ("/usr/share/fonts").findChildFiles (juce::File::findFiles, true, juce::String (name) + ".ttf");
        juce::MemoryBlock typeface;

        if (files.isEmpty() || ! files.getFirst().loadFileAsData (typeface))
            throw std::runtime_error ("the typeface " + std::string (name) + " is missing; tools/setup installs it");

        useHeightOnWindows (typeface);
        writer.addFile (name, ".ttf", std::move (typeface));
    }
}

}
