#pragma once

#include <juce_core/juce_core.h>

#include <optional>
#include <vector>

namespace Vantor
{

/** What lies in a folder and below it. Folders and files are each sorted by name, ignoring case, with 2 before 10. */
struct PresetFolder
{
    /** Hidden entries are left out, and linked folders that lead in a circle are entered once. */
    static PresetFolder scan (const juce::File& location);

    /** Whether there is such a file in it, at any depth. */
    bool holds (const juce::String& extension) const;

    juce::String name;
    std::vector<PresetFolder> folders;
    juce::Array<juce::File> files;
};

/** Where the user's own presets of a product lie. */
juce::File userPresetFolderOf (const juce::String& productName);

/** The whole file, unless it can't be read or is far larger than any preset. */
[[nodiscard]] std::optional<juce::MemoryBlock> readPresetFile (const juce::File&);

/** Makes the folder and writes beside the file first: whatever fails, the old file is still there. */
[[nodiscard]] bool replaceFile (const juce::File&, const juce::MemoryBlock& content);

/** Takes the place of getSiblingFile, which reads a name like "~Loud" as a path of its own. */
juce::File withFileName (const juce::File&, const juce::String& name);

/** Appends the extension where it is missing: "Mix 1.2" becomes "Mix 1.2.Brannic". */
juce::File withAppendedExtension (const juce::File&, const juce::String& extension);

}
