#include "kit/presets/PresetLibrary.h"

#include "platform/Folders.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Vantor
{

namespace
{

struct Folder
{
    juce::String name;
    std::vector<Folder> folders;
    juce::Array<juce::File> files;

    /** Whether there is such a file in it, at any depth. */
    bool holds (const juce::String& extension) const
    {
        return std::any_of (files.begin(), files.end(), [&] (const juce::File& file) { return file.hasFileExtension (extension); })
               || std::any_of (folders.begin(), folders.end(), [&] (const Folder& folder) { return folder.holds (extension); });
    }
};

/** The way down holds the folders that lead here. */
Folder scan (const juce::File& location, std::vector<juce::uint64>& wayDown)
{
    Folder folder { location.getFileName(), {}, {} };
    auto children = location.findChildFiles (juce::File::findFilesAndDirectories | juce::File::ignoreHiddenFiles, false);
    juce::File::NaturalFileComparator order (true);
    children.sort (order);
    wayDown.push_back (location.getFileIdentifier());

    for (const auto& child : children)
    {
        if (! child.isDirectory())
            folder.files.add (child);

        // Links can lead in circles. Not every one does: in a folder that a cloud service keeps, all folders are links.
        else if (! child.isSymbolicLink() || std::find (wayDown.begin(), wayDown.end(), child.getFileIdentifier()) == wayDown.end())
            folder.folders.push_back (scan (child, wayDown));
    }

    wayDown.pop_back();
    return folder;
}

struct MenuBuilder
{
    /** First all that leads to presets of the effect's own, then all that leads to the user's: a folder with both stands in both. */
    void add (const Folder& folder, juce::PopupMenu& menu)
    {
        for (const auto* extension : { &format.listedExtension, &format.extension })
        {
            for (const auto& child : folder.folders)
            {
                if (! child.holds (*extension))
                    continue;

                juce::PopupMenu subMenu;
                add (child, subMenu);
                menu.addSubMenu (child.name, subMenu);
            }

            const auto numBefore = presets.size();

            for (const auto& file : folder.files)
            {
                if (! file.hasFileExtension (*extension))
                    continue;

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

/** In place of getSiblingFile, which takes a name like "~Loud" for a path of its own. */
juce::File renamed (const juce::File& file, const juce::String& name)
{
    return juce::File (juce::File::addTrailingSeparator (file.getParentDirectory().getFullPathName()) + name);
}

juce::File presetsIn (const juce::File& root, const juce::String& productName)
{
    return root.getChildFile ("Vantor").getChildFile (productName).getChildFile ("Presets");
}

}

PresetLibrary::PresetLibrary (PresetFormat formatToUse)
    : format (std::move (formatToUse)),
      sharedPresetFolder (Platform::sharedPresetFolder (format.productName)),
      userPresetFolder (presetsIn (juce::File::getSpecialLocation (juce::File::userDocumentsDirectory), format.productName))
{
}

juce::Array<juce::File> PresetLibrary::findUserFiles (const juce::String& extension) const
{
    return userPresetFolder.findChildFiles (juce::File::findFiles, true, "*." + extension, juce::File::FollowSymlinks::noCycles);
}

void PresetLibrary::prepareUserFolder() const
{
    // A blank before the name once marked what the listed extension marks now.
    for (const auto& file : findUserFiles (format.extension))
    {
        const auto name = file.getFileNameWithoutExtension();
        const auto target = renamed (file, name.trimStart() + "." + format.listedExtension);

        if (name.startsWithChar (' ') && name.trim().isNotEmpty() && ! target.exists())
            file.moveFileTo (target);
    }

    if (findUserFiles (format.extension).isEmpty() && findUserFiles (format.listedExtension).isEmpty())
        sharedPresetFolder.copyDirectoryTo (userPresetFolder);
}

juce::Array<juce::File> PresetLibrary::addToMenu (juce::PopupMenu& menu, int firstId) const
{
    MenuBuilder builder { format, firstId };

    for (const auto* root : { &sharedPresetFolder, &userPresetFolder })
    {
        std::vector<juce::uint64> wayDown;
        builder.add (scan (*root, wayDown), menu);
    }

    return builder.presets;
}

juce::File PresetLibrary::withExtension (const juce::File& typed) const
{
    // With a blank before it, the preset would become one of the effect's own when the next window opens.
    const auto file = renamed (typed, typed.getFileName().trimStart());

    if (file.hasFileExtension (format.extension))
        return file;

    const auto name = isReadOnly (file) ? file.getFileNameWithoutExtension() : file.getFileName();
    return renamed (file, name + "." + format.extension);
}

}
