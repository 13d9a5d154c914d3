#pragma once

#include <juce_graphics/juce_graphics.h>

#include <cstddef>

namespace Vantor
{

/** The images of one window, as the artwork program drew them into this library. Message thread only.

    They are stored at twice the window's resolution.
*/
class Artwork
{
public:
    struct Item
    {
        const char* name;
        std::size_t offset, size;
    };

    Artwork (const char* dataToUse, const Item* itemsToUse, std::size_t numItemsToUse) noexcept
        : data (dataToUse), items (itemsToUse), numItems (numItemsToUse)
    {
    }

    /** Decodes the image when it is first asked for; all windows of the process share it. */
    juce::Image getImage (juce::StringRef name) const;

    /** Opens an item's bytes, such as a typeface. The frame selects among items of the same name. */
    juce::MemoryInputStream open (juce::StringRef name, int frame = 0) const;

    int getNumFrames (juce::StringRef name) const noexcept;

private:
    const Item* find (juce::StringRef name) const noexcept;

    const char* data;
    const Item* items;
    std::size_t numItems;
};

/** The frames of one knob, lever or lamp. Only the one that was shown last stays in memory. */
class FrameStrip
{
public:
    FrameStrip (const Artwork& artworkToUse, const char* nameToUse);

    int getNumFrames() const noexcept { return numFrames; }
    const juce::Image& getFrame (int index);

private:
    const Artwork& artwork;
    const char* name;
    const int numFrames;
    int shownFrame = -1;
    juce::Image image;
};

}
