#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** How an effect's preset files and folders are named. */
struct PresetFormat
{
    juce::String productName; // also the name of the preset folders
    juce::String extension; // extension of the presets that users save
    juce::String listedExtension; // extension of the factory presets, which are listed first and never overwritten
    bool listsSharedFolder = true; // if false, only the user's folder is listed, with its copies of the shared presets
    bool renamesOldFiles = true;
};

/** Knows an effect's preset files: those that all users of the machine share, and the user's own. */
class PresetLibrary
{
public:
    explicit PresetLibrary (PresetFormat);

    const PresetFormat format;
    const juce::File sharedPresetFolder, userPresetFolder;

    /** Copies the shared presets for a user who has none yet, and renames files that follow the older naming scheme. */
    void prepareUserFolder() const;

    /** Adds every preset to the menu, except the user's unchanged copies of shared ones. Returns the files in menu
        order; their item ids count up from firstId.
    */
    juce::Array<juce::File> addToMenu (juce::PopupMenu&, int firstId) const;

    bool isReadOnly (const juce::File& preset) const { return preset.hasFileExtension (format.listedExtension); }

    /** The file that a name typed into a save dialog stands for: "Mix 1.2" becomes "Mix 1.2.Brannic". */
    juce::File withExtension (const juce::File&) const;

private:
    juce::Array<juce::File> findUserFiles (const juce::String& extension) const;
};

}
