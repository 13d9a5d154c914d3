#pragma once

#include <juce_core/juce_core.h>

#include <optional>
#include <vector>

namespace Vantor
{

/** The contents of a folder and its sub-folders. Folders and files are each sorted by name, ignoring case, with 2 before 10. */
struct PresetFolder
{
    /** Reads a folder. Hidden entries are left out, and circular links are followed only once. */
    static PresetFolder scan (const juce::File& location);

    /** Whether the folder contains a file with this extension, at any depth. */
    bool holds (const juce::String& extension) const;

    juce::String name;
    std::vector<PresetFolder> folders;
    juce::Array<juce::File> files;
};

/** Returns the folder of the user's own presets for a product. */
juce::File userPresetFolderOf (const juce::String& productName);

/** Returns the whole file, or nothing if it can't be read or is far larger than any preset. */
[[nodiscard]] std::optional<juce::MemoryBlock> readPresetFile (const juce::File&);

/** Creates the folder if needed, and writes a temporary file first, so that a failure leaves the old file intact. */
[[nodiscard]] bool replaceFile (const juce::File&, const juce::MemoryBlock& content);

/** Use this in place of getSiblingFile, which reads a name like "~Loud" as an absolute path. */
juce::File withFileName (const juce::File&, const juce::String& name);

/** Appends the extension where it is missing: "Mix 1.2" becomes "Mix 1.2.Brannic". */
juce::File withAppendedExtension (const juce::File&, const juce::String& extension);

}
