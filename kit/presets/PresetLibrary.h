#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** What an effect's preset files are called. */
struct PresetFormat
{
    juce::String productName; // the folders bear it
    juce::String extension; // of the presets that people save
    juce::String listedExtension; // of those that come with the effect, which stand first and are never overwritten
    bool listsSharedFolder = true; // or else only the user's folder, with its copies of the shared presets
    bool renamesOldFiles = true;
};

/** Knows an effect's preset files: those that all users of the machine share, and the user's own. */
class PresetLibrary
{
public:
    explicit PresetLibrary (PresetFormat);

    const PresetFormat format;
    const juce::File sharedPresetFolder, userPresetFolder;

    /** Gives a user who has no presets yet a copy of the shared ones, and older files their present names. */
    void prepareUserFolder() const;

    /** Adds every preset, but not the user's unchanged copy of a shared one. The files come in the order of the menu;
        the first has this id, the next one more.
    */
    juce::Array<juce::File> addToMenu (juce::PopupMenu&, int firstId) const;

    bool isReadOnly (const juce::File& preset) const { return preset.hasFileExtension (format.listedExtension); }

    /** The file that a name typed into a save dialog stands for: "Mix 1.2" becomes "Mix 1.2.Brannic". */
    juce::File withExtension (const juce::File&) const;

private:
    juce::Array<juce::File> findUserFiles (const juce::String& extension) const;
};

}
