#include "kit/presets/PresetFiles.h"

#include <algorithm>

namespace Vantor
{

namespace
{

constexpr auto largestPresetBytes = 16 * 1024 * 1024; // real presets have a few thousand bytes

/** Compares whole paths, since compareNatural ignores leading blanks and " Init" must come before "Bright". */
bool comesBefore (const juce::File& first, const juce::File& second)
{
    const auto order = first.getFullPathName().compareNatural (second.getFullPathName());
    return order != 0 ? order < 0 : first < second;
}

/** ancestors holds the file identifiers of the folders above this one. */
PresetFolder scanBelow (const juce::File& location, std::vector<juce::uint64> ancestors)
{
    PresetFolder folder { .name = location.getFileName() };
    auto children = location.findChildFiles (juce::File::findFilesAndDirectories | juce::File::ignoreHiddenFiles, false);
    std::sort (children.begin(), children.end(), comesBefore);
    ancestors.push_back (location.getFileIdentifier());

    // Only circular links are skipped, because in a cloud-synchronised folder every sub-folder is a link.
    const auto leadsInCircle = [&ancestors] (const juce::File& child) {
        return child.isSymbolicLink()
               && std::find (ancestors.begin(), ancestors.end(), child.getFileIdentifier()) != ancestors.end();
    };

    for (const auto& child : children)
    {
        if (! child.isDirectory())
            folder.files.add (child);
        else if (! leadsInCircle (child))
            folder.folders.push_back (scanBelow (child, ancestors));
    }

    return folder;
}

}

PresetFolder PresetFolder::scan (const juce::File& location)
{
    return scanBelow (location, {});
}

bool PresetFolder::holds (const juce::String& extension) const
{
    return std::any_of (files.begin(), files.end(), [&] (const auto& file) { return file.hasFileExtension (extension); })
           || std::any_of (folders.begin(), folders.end(), [&] (const auto& folder) { return folder.holds (extension); });
}

juce::File userPresetFolderOf (const juce::String& productName)
{
    const auto documents = juce::File::getSpecialLocation (juce::File::userDocumentsDirectory);
    return documents.getChildFile ("Vantor").getChildFile (productName).getChildFile ("Presets");
}

std::optional<juce::MemoryBlock> readPresetFile (const juce::File& file)
{
    juce::MemoryBlock content;

    if (! file.existsAsFile() || file.getSize() > largestPresetBytes || ! file.loadFileAsData (content))
        return std::nullopt;

    return content;
}

bool replaceFile (const juce::File& file, const juce::MemoryBlock& content)
{
    // Moving another file over the target would ignore its write protection.
    if (file.exists() && ! file.hasWriteAccess())
        return false;

    file.getParentDirectory().createDirectory();

    // The temporary name is short, since the preset's own name may already have the maximum length.
    const juce::TemporaryFile temporary (file, file.getSiblingFile ("." + juce::Uuid().toString()));

    {
        juce::FileOutputStream stream (temporary.getFile());

        if (! stream.openedOk() || ! stream.write (content.getData(), content.getSize()))
            return false;

        stream.flush();

        if (stream.getStatus().failed())
            return false;
    }

    // The stream does not report every write that a full disk cut short.
    if (temporary.getFile().getSize() != static_cast<juce::int64> (content.getSize()))
        return false;

    return temporary.overwriteTargetFileWithTemporary();
}

juce::File withFileName (const juce::File& file, const juce::String& name)
{
    return juce::File (juce::File::addTrailingSeparator (file.getParentDirectory().getFullPathName()) + name);
}

juce::File withAppendedExtension (const juce::File& file, const juce::String& extension)
{
    return file.hasFileExtension (extension) ? file : withFileName (file, file.getFileName() + "." + extension);
}

}
