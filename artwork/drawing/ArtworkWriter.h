#pragma once

#include <juce_graphics/juce_graphics.h>

#include <functional>
#include <vector>

namespace Vantor::Drawing
{

/** Collects the pictures of one window, in the form in which they are embedded. */
class ArtworkWriter
{
public:
    void addPicture (const juce::String& name, const juce::Image&);

    /** Adds an opaque image as JPEG, which takes a quarter of the space with no visible difference. */
    void addPlate (const juce::String& name, const juce::Image&);

    /** Draws the frames of one knob, lever or lamp on all cores. Each is a picture of its own. */
    void addStrip (const juce::String& name, int numFrames, const std::function<juce::Image (int frame)>& draw);

    /** Adds a file that is not an image, such as a typeface. */
    void addFile (const juce::String& name, const juce::String& extension, juce::MemoryBlock);

    /** Writes a source file that embeds everything, and the data beside it. It defines a function with the name of
        the set: kit gives Vantor::kitArtwork(). Unchanged files are left alone, so that nothing is built again.
    */
    void writeSource (const juce::File& source, const juce::String& setName) const;

    /** Writes each image to a file of its own, for inspection. */
    void writePictures (const juce::File& folder) const;

private:
    struct Entry
    {
        juce::String name, extension;
        juce::MemoryBlock data;
    };

    std::vector<Entry> entries;
};

}
