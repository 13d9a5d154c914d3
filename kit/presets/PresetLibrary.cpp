/*
 * Finds an effect's presets in a shared and a user folder, and lists them in one menu.
 * prepareUserFolder renames files of the older scheme and then fills a folder without presets.
 * addToMenu scans the disk on each call, so its item ids only fit the array returned by that same
 * call. withExtension gives a file to be saved the extension of user presets.
 */
#include "kit/presets/PresetLibrary.h"

#include "kit/presets/PresetFiles.h"
#include "platform/Folders.h"

#include <utility>

namespace Vantor
{

namespace
{

/** Removes from the listing every file that has an identical copy at the same path in the original folder. */
void removeCopies (PresetFolder& folder, const juce::File& original)
{
    // getChildFile would read a name like "~Loud" as an absolute path.
    const auto originalOf = [&original] (const juce::String& name) {
        return juce::File (juce::File::addTrailingSeparator (original.getFullPathName()) + name);
    };

    // An edited copy, or a file without an original, is not identical and stays listed.
    folder.files.removeIf ([&] (const juce::File& file) { return file.hasIdenticalContentTo (originalOf (file.getFileName())); });

    for (auto& child : folder.folders)
        removeCopies (child, originalOf (child.name));
}

struct MenuBuilder
{
    /** Lists the factory presets first and then the user's. A folder that holds both kinds appears twice. */
    void add (const PresetFolder& folder, juce::PopupMenu& menu)
    {
        for (const auto* extension : { &format.listedExtension, &format.extension })
        {
            for (const auto& child : folder.folders)
            {
                // This also leaves out folders that removeCopies has emptied.
                if (! child.holds (*extension))
                    continue;

                juce::PopupMenu subMenu;
                add (child, subMenu);
                menu.addSubMenu (child.name, subMenu);
            }

            // Counted after the sub-folders, so the separator depends on files directly in this
            // folder.
            const auto numBefore = presets.size();

            for (const auto& file : folder.files)
            {
                if (! file.hasFileExtension (*extension))
                    continue;

                // Ids run on through sub-menus and later calls of add, so id - firstId is the
                // index in presets: with a firstId of 100, the third file gets 102.
                menu.addItem (firstId + presets.size(), file.getFileNameWithoutExtension());
                presets.add (file);
            }

            if (extension == &format.listedExtension && presets.size() > numBefore)
                menu.addSeparator();
        }
    }

    const PresetFormat& format;
    const int firstId;
    juce::Array<juce::File> presets {};
};

}

// format is declared before the folders, and so is ready when they read its product name.
PresetLibrary::PresetLibrary (PresetFormat formatToUse)
    : format (std::move (formatToUse)),
      sharedPresetFolder (Platform::sharedPresetFolder (format.productName)),
      userPresetFolder (userPresetFolderOf (format.productName))
{
}

juce::Array<juce::File> PresetLibrary::findUserFiles (const juce::String& extension) const
{
    return userPresetFolder.findChildFiles (juce::File::findFiles, true, "*." + extension, juce::File::FollowSymlinks::noCycles);
}

void PresetLibrary::prepareUserFolder() const
{
    // Older versions marked a factory preset with a leading blank in place of the listed extension.
    for (const auto& file : findUserFiles (format.extension))
    {
        const auto name = file.getFileNameWithoutExtension();
        const auto target = withFileName (file, name.trimStart() + "." + format.listedExtension);

        // " Init" becomes "Init", but a name of blanks alone stays, and an existing target is not
        // replaced.
        if (format.renamesOldFiles && name.startsWithChar (' ') && name.trim().isNotEmpty() && ! target.exists())
            file.moveFileTo (target);
    }

    // A single preset of either extension, at any depth, prevents the copying.
    if (findUserFiles (format.extension).isEmpty() && findUserFiles (format.listedExtension).isEmpty())
        sharedPresetFolder.copyDirectoryTo (userPresetFolder);
}

juce::Array<juce::File> PresetLibrary::addToMenu (juce::PopupMenu& menu, int firstId) const
{
    auto userPresets = PresetFolder::scan (userPresetFolder);
    MenuBuilder builder { .format = format, .firstId = firstId };

    if (format.listsSharedFolder)
    {
        // Copies are dropped only when their originals are listed; otherwise those presets would
        // be missing from the menu.
        removeCopies (userPresets, sharedPresetFolder);
        builder.add (PresetFolder::scan (sharedPresetFolder), menu);
    }

    builder.add (userPresets, menu);
    return builder.presets;
}

juce::File PresetLibrary::withExtension (const juce::File& typed) const
{
    // A leading blank would turn the preset into a factory preset when the next window opens.
    const auto file = withFileName (typed, typed.getFileName().trimStart());

    // A typed listed extension is replaced, because keeping it would make the saved preset
    // read-only.
    if (isReadOnly (file))
        return withFileName (file, file.getFileNameWithoutExtension() + "." + format.extension);

    return withAppendedExtension (file, format.extension);
}

}
