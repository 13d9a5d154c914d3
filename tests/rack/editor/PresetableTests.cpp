#include "tests/rack/editor/GainEditor.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

namespace Vantor::Rack::Test
{

namespace
{

/** An effect with its editor, and a user who answers file dialogs. */
class RackPresetableTest : public testing::Test
{
protected:
    RackPresetableTest()
    {
        presets.dialogs.chooseFile = [this] (const juce::String&, const juce::String& nameToSave, const PresetDialogs::FileCallback& callback) {
            ++numDialogs;
            proposal = nameToSave;
            callback (chosenFile);
        };
    }

    juce::File fileNamed (const juce::String& path) const
    {
        return juce::File (presets.presetFolder.getFullPathName() + "/" + path + ".Selvane6");
    }

    juce::File writePreset (const juce::String& path, float gain)
    {
        GainEffect other;
        other.gain.startAt (gain);
        EXPECT_TRUE (Presetable::writePresetFile (fileNamed (path), *other.makeDictionary()));
        presets.rebuildMenu();
        return fileNamed (path);
    }

    void edit (float gain)
    {
        effect.setParameterValue (effect.gain.index, gain, true);
        editor.update();
    }

    bool canSave() const { return presets.presetDropdown.isItemEnabled (Presetable::saveId); }
    juce::String shownName() const { return presets.presetDropdown.getText(); }

    Vantor::Test::TemporaryHome home;
    GainEffect effect { nullptr, FXIdentifier::modernEq };
    GainEditor editor { effect };
    Presetable& presets = editor.getPresets();
    juce::File chosenFile;
    juce::String proposal;
    int numDialogs = 0;
};

}

TEST_F (RackPresetableTest, listsFoldersThenProtectedPresetsThenTheRest)
{
    EXPECT_TRUE (presets.presetFolder.getFullPathName().endsWith ("Vantor/Vantor FX Rack/Presets/Selvane 6"));
    EXPECT_FALSE (presets.presetFolder.exists());
    presets.presetFolder.getChildFile ("Other/notes.txt").create();

    for (const auto* path : { "Bright", " Init", "air 10", "air 9", "Drums/Kick" })
        writePreset (path, 1.0f);

    juce::StringArray items;

    for (juce::PopupMenu::MenuItemIterator iterator (*presets.presetDropdown.getRootMenu(), true); iterator.next();)
        items.add (iterator.getItem().isSeparator ? "|" : iterator.getItem().text + ":" + juce::String (iterator.getItem().itemID));

    EXPECT_EQ (items.joinIntoString (","),
               "Drums:0,Kick:5, Init:6,|,air 9:7,air 10:8,Bright:9,|,Open:1,Save:2,Save As:3,Show in Finder:4");

    presets.handlePresetMenuSelection (9);
    EXPECT_TRUE (canSave());
    presets.handlePresetMenuSelection (6);
    EXPECT_FALSE (canSave());
}

TEST_F (RackPresetableTest, savesUnderACompletedNameAndAsksBeforeItReplacesAFile)
{
    edit (2.0f);
    chosenFile = presets.presetFolder.getChildFile ("Mix 1.2");
    presets.handlePresetMenuSelection (Presetable::saveAsId);
    EXPECT_EQ (shownName(), "Mix 1.2");
    EXPECT_FALSE (presets.isPresetDirty());
    EXPECT_FALSE (canSave());

    edit (3.0f);
    presets.handlePresetMenuSelection (Presetable::saveAsId);
    EXPECT_EQ (proposal, "Mix 1.2.Selvane6");
    EXPECT_TRUE (presets.isPresetDirty());
    ASSERT_TRUE (click (editor, "Replace"));

    effect.gain.startAt (0.5f);
    presets.loadNextPreset();
    EXPECT_EQ (effect.gain.getPlainValue(), 3.0f);

    numDialogs = 0;
    edit (4.0f);
    presets.handlePresetMenuSelection (Presetable::saveId);
    EXPECT_EQ (numDialogs, 0);
    EXPECT_EQ (Presetable::readPresetFile (fileNamed ("Mix 1.2"))->toString (0), effect.makeDictionary()->toString (0));
}

TEST_F (RackPresetableTest, asksBeforeAPresetReplacesChangedWork)
{
    writePreset ("Loud", 4.0f);
    edit (2.0f);

    presets.loadNextPreset();
    ASSERT_TRUE (click (editor, "No"));
    EXPECT_EQ (effect.gain.getPlainValue(), 2.0f);

    presets.loadNextPreset();
    ASSERT_TRUE (click (editor, "Yes"));
    editor.update();
    EXPECT_EQ (effect.gain.getPlainValue(), 4.0f);
    EXPECT_FALSE (presets.isPresetDirty());
}

TEST_F (RackPresetableTest, neverWritesTheValuesOfAStateOverThePresetFromBefore)
{
    presets.loadPresetWithConfirmation (writePreset ("Loud", 4.0f));
    const auto loud = Presetable::readPresetFile (fileNamed ("Loud"));
    effect.applyParameterDict (*loud->getDictionary ("FXParameterDict"));
    editor.update();
    EXPECT_EQ (shownName(), "Loud") << "the state has the same values";

    GainEffect other;
    other.gain.startAt (0.5f);
    effect.applyParameterDict (*other.makeDictionary()->getDictionary ("FXParameterDict"));
    chosenFile = fileNamed ("Soft");
    presets.handlePresetMenuSelection (Presetable::saveId); // from a menu that was opened earlier
    EXPECT_EQ (numDialogs, 1);
    EXPECT_EQ (shownName(), "Soft");
    EXPECT_EQ (Presetable::readPresetFile (fileNamed ("Loud"))->toString (0), loud->toString (0));
}

TEST_F (RackPresetableTest, keepsEverythingWhenAFileCannotBeReadOrWritten)
{
    presets.loadPresetWithConfirmation (writePreset ("Soft", 0.5f));
    chosenFile = fileNamed ("Bad");

    const std::vector<std::uint8_t> noPresets[] = {
        { 'n', 'o' },
        { 2, 1, 0, 0, 0 }, // a number
        { 5, 0, 0, 0, 0 }, // a dictionary without parameters
        { 5, 9, 0, 0, 0, 0xff, 0xff, 0xff, 0x7f }, // a dictionary that is cut short
    };

    for (const auto& bytes : noPresets)
    {
        chosenFile.replaceWithData (bytes.data(), bytes.size());
        presets.handlePresetMenuSelection (Presetable::openId);
        EXPECT_TRUE (click (editor, "OK"));
    }

    EXPECT_EQ (effect.gain.getPlainValue(), 0.5f);

    edit (2.0f);
    chosenFile = fileNamed ("Soft").getChildFile ("Below a file");
    presets.handlePresetMenuSelection (Presetable::saveAsId);
    EXPECT_TRUE (click (editor, "OK"));
    EXPECT_EQ (shownName(), "Soft");
    EXPECT_TRUE (presets.isPresetDirty());
}

TEST_F (RackPresetableTest, stepsInACircleAndPassesByWhatHoldsNoPreset)
{
    writePreset ("1", 1.0f);
    fileNamed ("2").replaceWithText ("no preset");
    writePreset ("3", 3.0f);
    writePreset ("4", 4.0f);

    juce::String names;

    for (const auto* arrow : { "Next", "Next", "Next", "Previous", "Previous" })
    {
        click (editor, arrow + juce::String (" preset"));
        editor.update();
        names += shownName();
    }

    EXPECT_EQ (names, "41314"); // from nowhere to the last one
}

}
