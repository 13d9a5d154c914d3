/*
 * Plays a user who opens, saves and steps through presets in a preset box, and checks the effect,
 * the files and what the box shows. A Window joins the box to the fixture's effect and replaces
 * the file dialog with a scripted answer: a test sets chosenFile, picks a menu entry, and looks at
 * the results after update(). Preset files are written by a separate effect, so preparing them
 * leaves the tested one untouched. Several windows may be opened on one effect, to show that the
 * current preset is found again from its state.
 */
#include "kit/editor/QuestionPanel.h"
#include "kit/effect/EffectProcessor.h"
#include "kit/effect/editor/Presetable.h"
#include "kit/parameters/ParameterTable.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

constexpr ParameterRow rows[] = { { "level", "Level", ParameterKind::smoothed, { -50.0f, 0.0f, 0.1f }, 0.0f, "dB" } };

struct LevelEffect final : EffectProcessor
{
    LevelEffect() : EffectProcessor ({}, { "Test" }, makeParameterLayout (rows)) {}
    ~LevelEffect() override { leaveLink(); }

    float level() const { return *parameterState.getRawParameterValue ("level"); }

    void setLevel (float value)
    {
        auto& parameter = *parameterState.getParameter ("level");
        parameter.setValueNotifyingHost (parameter.convertTo0to1 (value));
    }

    juce::MemoryBlock save()
    {
        juce::MemoryBlock state;
        getStateInformation (state);
        return state;
    }

    void restore (const juce::MemoryBlock& state) { setStateInformation (state.getData(), static_cast<int> (state.getSize())); }
};

/** An effect with its preset box, and a user who answers file dialogs. */
class PresetableTest : public testing::Test
{
protected:
    enum MenuId
    {
        open = 1,
        save,
        saveAs
    };

    struct Window
    {
        Window (PresetableTest& test)
            : presets (test.effect, { "Test", "Tst", "TstF" }, { &test.effect.bindable["level"] }, questions)
        {
            // Answers at once with the test's file. An empty chosenFile stands for a cancelled
            // dialog: the call is counted and the proposed name kept, but the callback doesn't
            // run.
            presets.dialogs.chooseFile = [&test] (const juce::String&, const juce::String& nameToSave, const PresetDialogs::FileCallback& callback) {
                ++test.numDialogs;
                test.proposal = nameToSave;

                if (test.chosenFile != juce::File())
                    callback (test.chosenFile);
            };
            presets.update();
        }

        juce::String shownName() { return presets.presetDropdown.getText(); }
        bool isShownAsChanged() const { return presets.presetDropdown.isItalic(); }

        void choose (int id)
        {
            presets.presetMenuItemChosen (id);
            presets.update();
        }

        // Declared above the box, which is given a reference to it, so it is built first and
        // destroyed last.
        QuestionPanel questions;
        Presetable presets;
    };

    juce::File fileNamed (const juce::String& path) const { return folder.getChildFile (path + ".Tst"); }

    juce::File writePreset (const juce::String& path, float level)
    {
        LevelEffect other;
        other.setLevel (level);
        const auto file = fileNamed (path);
        const auto content = other.save();
        // Also creates missing parent folders, which paths such as "A/Twin" need.
        file.create();
        file.replaceWithData (content.getData(), content.getSize());
        return file;
    }

    TemporaryHome home;
    // Looked up once the temporary home is in place, so this must stay below it; otherwise the
    // presets would land in the real user folder.
    const juce::File folder = PresetLibrary ({ "Test", "Tst", "TstF" }).userPresetFolder;
    LevelEffect effect;
    juce::File chosenFile;
    juce::String proposal;
    int numDialogs = 0;
};

}

TEST_F (PresetableTest, opensSavesAndRemembers)
{
    writePreset ("Loud", -1.0f);
    chosenFile = writePreset ("Soft", -30.0f);

    Window window (*this);
    EXPECT_EQ (window.shownName(), "");
    window.choose (open);
    EXPECT_FLOAT_EQ (effect.level(), -30.0f);
    EXPECT_EQ (effect.getPresetName(), "Soft");
    EXPECT_EQ (window.shownName(), "Soft");

    effect.setLevel (-20.0f);
    window.presets.update();
    EXPECT_TRUE (effect.isPresetDirty());
    EXPECT_TRUE (window.isShownAsChanged());

    // Opening the preset has counted one dialog. Saving a preset whose file is known must add
    // none.
    numDialogs = 0;
    window.choose (save);
    EXPECT_EQ (numDialogs, 0);
    EXPECT_FALSE (effect.isPresetDirty());
    EXPECT_FALSE (window.isShownAsChanged());

    juce::MemoryBlock written;
    fileNamed ("Soft").loadFileAsData (written);
    // The file must match the state after the save, with the changed mark already cleared, or
    // reopening it would show a change.
    EXPECT_EQ (written, effect.save());

    // The next window finds the preset again, and so does a reopened project.
    Window second (*this);
    EXPECT_EQ (second.presets.getCurrentPresetFile(), fileNamed ("Soft"));
    // Finding the preset for a new window must not alter the effect's state.
    EXPECT_EQ (effect.save(), written);
}

TEST_F (PresetableTest, keepsEverythingWhenAFileCannotBeReadOrWritten)
{
    const auto preset = writePreset ("Soft", -30.0f);
    chosenFile = preset;
    Window window (*this);
    window.choose (open);
    effect.setLevel (-7.0f);
    window.presets.update();
    // Taken with an unsaved change, so the failures below must keep the level, the name and the
    // changed mark.
    const auto state = effect.save();

    chosenFile = fileNamed ("Empty");
    chosenFile.replaceWithText ("no preset");
    window.choose (open);
    EXPECT_TRUE (window.questions.isVisible());

    window.questions.setVisible (false);
    // A path below an ordinary file can't be created, so the write is bound to fail.
    chosenFile = preset.getChildFile ("Below a file");
    window.choose (saveAs);
    EXPECT_TRUE (window.questions.isVisible());

    EXPECT_EQ (effect.save(), state);
    EXPECT_EQ (window.presets.getCurrentPresetFile(), preset);
    EXPECT_EQ (window.shownName(), "Soft");
    EXPECT_TRUE (window.isShownAsChanged());
}

TEST_F (PresetableTest, neverWritesOverAPresetThatIsNotShown)
{
    const auto soft = writePreset ("Soft", -30.0f), loud = writePreset ("Loud", -1.0f);
    // Two files share this name in different folders, so the name alone can't tell which one is
    // meant.
    writePreset ("A/Twin", -2.0f);
    writePreset ("B/Twin", -3.0f);
    LevelEffect other;
    chosenFile = soft;
    Window window (*this);
    window.choose (open);

    // When the DAW restores another state, the box follows it.
    for (const auto& [name, current] : { std::pair<const char*, juce::File> { "Loud", loud }, { "Twin", {} }, { "Lost", {} }, { "", {} } })
    {
        other.setPresetName (name);
        effect.restore (other.save());
        window.presets.update();
        EXPECT_EQ (window.shownName(), name);
        EXPECT_EQ (window.presets.getCurrentPresetFile(), current) << name;
        // Lost names a file that doesn't exist, so its settings are stored nowhere and count as
        // changed. Twin has files, and the empty name claims none.
        EXPECT_EQ (window.isShownAsChanged(), juce::String (name) == "Lost");
        EXPECT_EQ (effect.save(), other.save());
    }

    // The name identifies no single file, so the user is asked.
    chosenFile = juce::File();
    numDialogs = 0;
    // The loop ended with an empty name, so the dialog has to propose a general one.
    window.choose (save);
    EXPECT_EQ (numDialogs, 1);
    EXPECT_EQ (proposal, "New preset.Tst");

    // A file whose name only matches once the extension is added is not overwritten either, unless the user agrees.
    const auto size = loud.getSize();
    // The proposal drops "~/.", the inner slash and the colon. The long name would also make a
    // saved file larger, so an unchanged size shows that Loud was not written.
    effect.setPresetName ("~/.A/C: much longer name");
    chosenFile = loud.withFileExtension ({});
    window.choose (saveAs);
    EXPECT_EQ (proposal, "AC much longer name.Tst");
    EXPECT_EQ (loud.getSize(), size);
    ASSERT_TRUE (window.questions.isVisible());
    // Presses the button that agrees. The cast throws if that child is not a button, so a changed
    // layout fails the test instead of passing unnoticed.
    dynamic_cast<juce::Button&> (*window.questions.getChildComponent (1)).onClick();
    EXPECT_EQ (effect.getPresetName(), "Loud");
}

TEST_F (PresetableTest, savesUnderOddNamesAndFindsThemAgain)
{
    // With the extension this makes 254 bytes, just under the 255 that common file systems allow
    // for a name.
    const auto longest = juce::String::repeatedString (juce::CharPointer_UTF8 ("\xc3\xbc"), 125); // 250 bytes, and 4 for the extension

    // Each name strains one thing: a dot that looks like an extension, a subfolder with characters
    // special to XML, a leading tilde, leading spaces, and the greatest length.
    for (const auto& name : { juce::String ("Mix 1.2"), juce::String ("Bass/<Low> & \"dry\"\\"), juce::String ("~Loud"), juce::String ("  Late"), longest })
    {
        Window window (*this);
        effect.setLevel (-5.0f);
        // Joined as text because getChildFile() takes a name that starts with a tilde for an
        // absolute path.
        chosenFile = juce::File (folder.getFullPathName() + "/" + name);
        window.choose (saveAs);
        EXPECT_FALSE (window.questions.isVisible()) << name;

        const auto saved = effect.save();
        LevelEffect other;
        other.setPresetName ("Other");
        // Another preset is restored in between, so the name and file found below must come from
        // the saved state and not from what the effect still held.
        effect.restore (other.save());
        effect.restore (saved);

        Window next (*this);
        EXPECT_TRUE (next.presets.getCurrentPresetFile().isAChildOf (folder)) << name;
        // The slash makes "Bass" a folder, which is not part of the name, and "  Late" is shown as
        // "Late".
        EXPECT_EQ (next.shownName(), name.fromLastOccurrenceOf ("/", false, false).trimStart());
        EXPECT_FALSE (next.isShownAsChanged()) << name;
        EXPECT_EQ (effect.save(), saved);
    }
}

TEST_F (PresetableTest, stepsThroughTheMenuAndPassesByWhatHoldsNoPreset)
{
    writePreset ("1", -1.0f);
    fileNamed ("2").replaceWithText ("no preset");
    writePreset ("3", -3.0f);

    Window window (*this);
    // Takes either step as a member pointer and lists the level after each of three steps.
    const auto levelsAfter = [&] (void (Presetable::*step)()) {
        juce::StringArray levels;

        for (int i = 0; i < 3; ++i)
        {
            (window.presets.*step)();
            levels.add (juce::String (juce::roundToInt (effect.level())));
        }

        return levels.joinIntoString (" ");
    };

    EXPECT_EQ (levelsAfter (&Presetable::selectNextPreset), "-3 -1 -3"); // without a current preset, the first step goes to the last one
    // From 3 it passes over the unreadable 2 to reach 1, wraps round to 3, and goes to 1 again.
    EXPECT_EQ (levelsAfter (&Presetable::selectPreviousPreset), "-1 -3 -1");
}

}
