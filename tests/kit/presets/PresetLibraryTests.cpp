/*
 * Runs a preset library on real files in a temporary home: filling the user's folder from the
 * shared one, renaming old files, building the menu and completing typed names. The tests write
 * small files, call the library, and compare the user's folder or the menu as plain text.
 */
#include "kit/presets/PresetLibrary.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

class PresetLibraryTest : public testing::Test
{
protected:
    // Each file contains its own name, so a test can tell later whether a file was replaced by
    // another.
    static void write (const juce::File& folder, std::initializer_list<const char*> names)
    {
        for (const auto* name : names)
        {
            folder.getChildFile (name).create();
            folder.getChildFile (name).replaceWithText (name);
        }
    }

    // Paths are relative to the user's folder and sorted, since the order in which a disk lists
    // its files is not fixed.
    juce::StringArray userFiles() const
    {
        juce::StringArray names;

        for (const auto& file : library.userPresetFolder.findChildFiles (juce::File::findFiles, true))
            names.add (file.getRelativePathFrom (library.userPresetFolder));

        names.sort (false);
        return names;
    }

    // Declared before the library, so the temporary home exists when the library is constructed
    // and outlives it.
    TemporaryHome home;
    const PresetLibrary library { { "Test", "Tst", "TstF" } };
};

/** The menu's texts in their order, with folders in brackets and | for a separator. */
juce::String textOf (const juce::PopupMenu& menu)
{
    juce::StringArray texts;

    for (juce::PopupMenu::MenuItemIterator iterator (menu); iterator.next();)
    {
        // An entry's ID follows its text directly: "Mix 212" is "Mix 2" with the ID 12.
        const auto& item = iterator.getItem();
        texts.add (item.isSeparator ? "|" : item.subMenu != nullptr ? item.text + "(" + textOf (*item.subMenu) + ")"
                                                                    : item.text + juce::String (item.itemID));
    }

    return texts.joinIntoString (" ");
}

}

TEST_F (PresetLibraryTest, givesNewUsersTheSharedPresets)
{
    write (library.sharedPresetFolder, { "Default.TstF", "Drums/Kick.TstF" });
    library.prepareUserFolder();
    EXPECT_EQ (userFiles(), juce::StringArray ({ "Default.TstF", "Drums/Kick.TstF" }));

    // A shared preset that the user has deleted must not come back when the folder is prepared
    // again.
    library.userPresetFolder.getChildFile ("Default.TstF").deleteFile();
    library.prepareUserFolder();
    EXPECT_EQ (userFiles(), juce::StringArray ("Drums/Kick.TstF"));
}

TEST_F (PresetLibraryTest, renamesOldFilesWithoutReplacingOthers)
{
    write (library.userPresetFolder, { "Own.Tst", "Bass/  Deep.Tst", " Snare.Tst", "Snare.TstF", "  .Tst" });
    library.prepareUserFolder();
    // Only names with leading spaces are changed: "  Deep.Tst" loses them and gets the other
    // extension. " Snare.Tst" stays because Snare.TstF is taken, and "  .Tst" because no name
    // would be left.
    EXPECT_EQ (userFiles(), juce::StringArray ({ "  .Tst", " Snare.Tst", "Bass/Deep.TstF", "Own.Tst", "Snare.TstF" }));
    EXPECT_EQ (library.userPresetFolder.getChildFile ("Snare.TstF").loadFileAsString(), "Snare.TstF");
}

TEST_F (PresetLibraryTest, listsTheEffectsOwnPresetsFirst)
{
    write (library.sharedPresetFolder, { "Default.TstF" });
    write (library.userPresetFolder, { "Mix 10.Tst", "Mix 2.Tst", "Soft.TstF", "Both/Own.Tst", "Both/Theirs.TstF", "Other/notes.txt" });

    // Links: one in a circle, and one to a folder elsewhere.
    const auto elsewhere = home.folder.getChildFile ("elsewhere");
    write (elsewhere, { "Far.Tst" });
    library.userPresetFolder.createSymbolicLink (library.userPresetFolder.getChildFile ("Both/Circle"), true);
    elsewhere.createSymbolicLink (library.userPresetFolder.getChildFile ("Linked"), true);

    juce::PopupMenu menu;
    const auto files = library.addToMenu (menu, 5);

    // IDs count up from the 5 that was passed in. Mix 2 comes before Mix 10, as numbers are
    // compared by value. The folder Other is left out because it holds no preset, and the circular
    // link adds nothing.
    EXPECT_EQ (textOf (menu), "Default5 | Both(Theirs6 | Own7) Soft8 | Both(Theirs9 | Own10) Linked(Far11) Mix 212 Mix 1013");
    ASSERT_EQ (files.size(), 9);
    // An ID less 5 is the index into files. Both/Own.Tst is listed under two IDs, 7 and 10, and
    // both must lead to the same file.
    EXPECT_EQ (files[5], files[2]);
    EXPECT_EQ (files[7].getFileName(), "Mix 2.Tst");
}

TEST_F (PresetLibraryTest, listsASharedPresetOnceUntilTheUsersCopyDiffers)
{
    write (library.sharedPresetFolder, { "Default.TstF", "Soft.TstF", "Drums/Kick.TstF" });
    library.prepareUserFolder();
    // The new text is as long as the old one, nine characters, so comparing sizes would not show
    // the difference.
    library.userPresetFolder.getChildFile ("Soft.TstF").replaceWithText ("Soft.Own!");

    juce::PopupMenu menu;
    library.addToMenu (menu, 5);
    // The user's copies of Default and Kick equal the shared ones and are not repeated. Soft
    // differs, so it appears a second time as 8.
    EXPECT_EQ (textOf (menu), "Drums(Kick5 |) Default6 Soft7 | Soft8 |");
}

TEST_F (PresetLibraryTest, completesTypedNames)
{
    // The ".2" in "Mix 1.2" belongs to the name and must survive. An extension in other case is
    // kept, TstF is exchanged for Tst, and leading spaces go.
    for (const auto& [typed, expected] : { std::pair ("Mix 1.2", "Mix 1.2.Tst"),
                                           { "Mix.Tst", "Mix.Tst" },
                                           { "Mix.tst", "Mix.tst" },
                                           { "Soft.TstF", "Soft.Tst" },
                                           { "  Mix", "Mix.Tst" },
                                           { " Mix.Tst", "Mix.Tst" } })
        EXPECT_EQ (library.withExtension (home.folder.getChildFile (typed)).getFileName(), expected);
}

}
