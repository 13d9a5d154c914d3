/*
 * Finds images and other items by name in one block of memory, where each item's offset and size
 * mark its bytes. Items that share a name are the frames of a strip, and FrameStrip decodes them
 * one at a time.
 */
#include "kit/widgets/Artwork.h"

#include <algorithm>

namespace Vantor
{

juce::Image Artwork::getImage (juce::StringRef name) const
{
    const auto* item = find (name);
    return item != nullptr ? juce::ImageCache::getFromMemory (data + item->offset, static_cast<int> (item->size)) : juce::Image();
}

juce::MemoryInputStream Artwork::open (juce::StringRef name, int frame) const
{
    jassert (juce::isPositiveAndBelow (frame, getNumFrames (name)));
    const auto* item = find (name);
    // The frame counts on from the first match, so items of one name must stand side by side. The
    // stream reads the bytes in place, without a copy.
    return item != nullptr ? juce::MemoryInputStream (data + item[frame].offset, item[frame].size, false)
                           : juce::MemoryInputStream (nullptr, 0, false);
}

int Artwork::getNumFrames (juce::StringRef name) const noexcept
{
    return static_cast<int> (std::count_if (items, items + numItems, [&] (const Item& item) { return name == juce::StringRef (item.name); }));
}

const Artwork::Item* Artwork::find (juce::StringRef name) const noexcept
{
    const auto* end = items + numItems;
    const auto* item = std::find_if (items, end, [&] (const Item& candidate) { return name == juce::StringRef (candidate.name); });

    if (item != end)
        return item;

    juce::Logger::writeToLog ("Artwork: there is no image named " + juce::String (name));
    jassertfalse;
    return nullptr;
}

FrameStrip::FrameStrip (const Artwork& artworkToUse, const char* nameToUse)
    : artwork (artworkToUse), name (nameToUse), numFrames (artworkToUse.getNumFrames (nameToUse))
{
}

const juce::Image& FrameStrip::getFrame (int index)
{
    // With 10 frames, 12 becomes 9 and -1 becomes 0. The inner max keeps the range valid for a
    // strip without frames.
    const auto frame = juce::jlimit (0, std::max (0, numFrames - 1), index);

    if (frame != shownFrame)
    {
        auto stream = artwork.open (name, frame);
        image = juce::ImageFileFormat::loadFrom (stream);
        shownFrame = frame;
    }

    // This refers to the one stored image, which a call for another frame replaces.
    return image;
}

}
