/*
 * Drives the rack view's header, its preset box and its A/B buttons, against a host model that
 * lives in memory and a preset folder in a temporary home. Presets are written to disk with
 * makePreset and picked with choose, which also answers the file dialog. Sound changes are written
 * straight into the rack's tree. The outcome is read from three places that have to agree: the
 * text and menu of the box, the rack's tree, and the bytes of the files. Much of the header's
 * reaction arrives by message, so many checks have to wait for deliverMessages.
 */
#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/rules/racks/ABSideEffect.h"
#include "glue/tree/Identifiers.h"
#include "host/rack-view/header/HeaderComponent.h"
#include "host/rack-view/header/RackPresets.h"
#include "tests/support/MessagePump.h"
#include "tests/support/TemporaryHome.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/host/HostFixture.h"

#include <gtest/gtest.h>

#include <vector>

namespace Vantor::Mirel::Test
{

using Vantor::Test::deliverMessages;

namespace
{

// Takes the children in order, so a comparison with its result checks the order of the slots as
// well as their number.
std::vector<int> typesIn (const juce::ValueTree& rack)
{
    std::vector<int> types;

    for (const auto& slot : rack)
        types.push_back (slot[Id::pluginType]);

    return types;
}

// Flattens the menu into one line and calls itself for submenus: a folder V that holds a and B
// becomes "V (a, B)", and a separator becomes "-".
juce::String describeMenu (const juce::PopupMenu& menu)
{
    juce::StringArray texts;

    for (juce::PopupMenu::MenuItemIterator iterator (menu); iterator.next();)
    {
        const auto& item = iterator.getItem();
        texts.add (item.isSeparator ? "-" : item.text + (item.subMenu != nullptr ? " (" + describeMenu (*item.subMenu) + ")" : ""));
    }

    return texts.joinIntoString (", ");
}

// A file that cannot be read gives an empty block, because the result of the load is not looked
// at.
juce::MemoryBlock bytesOf (const juce::File& file)
{
    juce::MemoryBlock bytes;
    file.loadFileAsData (bytes);
    return bytes;
}

}

/** The header of an instance that is linked to the first input, with its monitor tab shown. */
class Header : public testing::Test
{
protected:
    Header() { presets.rebuildMenu(); }

    // The path is relative to the preset folder and may lead into a subfolder or out of it. The
    // menu is rebuilt afterwards, so the new file can be chosen at once, but the ids of items from
    // an earlier menu may now mean other files.
    juce::File makePreset (const juce::String& path, const std::vector<int>& types)
    {
        // The rack type, the trim of -9 and the slot name "fx7" differ on purpose from what the
        // monitor rack holds, so a load that took over more than the slots would show.
        juce::ValueTree stored (Id::printFx, { { Id::inputTrim, -9.0 } });

        for (const auto type : types)
            stored.appendChild (FxTree::writeDefaultParameters (type, "fx7"), nullptr);

        const auto file = RackPresets::getFolder().getChildFile (path);
        EXPECT_TRUE (RackPresets::write (file, stored));
        presets.rebuildMenu();
        return file;
    }

    /** As a person does it: the box takes the item's text first. */
    void choose (int id, const juce::File& answer = {})
    {
        // Replaces the file dialog. Without an answer the callback is never called, which is how a
        // cancelled dialog looks to the selector. The answer is held by reference, so the dialog
        // has to be asked before choose returns.
        presets.dialogs.chooseFile = [&] (const juce::String&, const juce::String& nameToSave, const PresetDialogs::FileCallback& callback) {
            proposal = nameToSave;

            if (answer != juce::File())
                callback (answer);
        };

        // The box changes silently and the handler is called by hand, so that a choice is handled
        // once.
        presets.presetDropdown.setSelectedId (id, juce::dontSendNotification);
        presets.presetMenuItemChosen (id);
        deliverMessages();
    }

    /** With a star while it is in italics. */
    juce::String shown() const { return presets.presetDropdown.getText() + (presets.presetDropdown.isItalic() ? "*" : ""); }
    bool canSave() const { return presets.presetDropdown.isItemEnabled (PresetSelector::saveId); }

    juce::ValueTree rack() const { return fixture.getRack (Rack::monitor); }
    // The second parameter of the first slot, so the rack needs at least one slot before this or
    // turnKnob is used.
    juce::ValueTree parameter() const { return rack().getChild (0).getChildWithName (Id::parameters).getChild (1); }
    // Gives a new value from wherever the knob stands, except at 0.02: 0 becomes 0.01 and 0.5
    // becomes 0.26. A value between 0 and 1 stays in that range.
    void turnKnob() { parameter().setProperty (Id::value, static_cast<double> (parameter()[Id::value]) / 2.0 + 0.01, nullptr); }

    /** Of the tab that is shown; null when there is none. */
    juce::Button* findButton (const juce::String& id)
    {
        // The tabs have buttons with the same ids, so the visibility of the parent decides which
        // one is meant.
        juce::Button* found = nullptr;

        Gallery::forEachDescendant<juce::Button> (header, [&] (juce::Button& button) {
            if (button.getComponentID() == id && button.getParentComponent()->isVisible())
                found = &button;
        });

        return found;
    }

    // The name that the dialog was last asked to suggest. It keeps its value until a dialog is
    // asked for again.
    juce::String proposal;
    // Comes before the fixture and the header, so the temporary home is in place when they are
    // built and goes after they are gone.
    const Vantor::Test::TemporaryHome home;
    Gallery::HostFixture fixture { {} };
    DialogComponent dialog;
    HeaderComponent header { fixture, dialog };
    // Refers into the header and therefore has to be declared after it.
    PresetSelector& presets = header.getPresetSelector (Rack::monitor);
};

// Factory presets stand above the separator. Below it, files and folders are sorted together
// without regard to case: b, V, Z. "X.VMRL" is left out for its upper-case ending, and the folder
// "Empty" because it holds no preset.
TEST_F (Header, listsFactoryPresetsThenTheUsersThenTheActions)
{
    const juce::String actions ("Open, Show in Explorer, Save, Save As");
    EXPECT_EQ (describeMenu (*presets.presetDropdown.getRootMenu()), actions);

    for (const auto* path : { "b.vmrl", "Z.vmrl", "V/B.vmrl", "V/a.vmrl", "Default.vmrlf", "X.VMRL", "Empty/note.txt" })
        makePreset (path, { EffectType::modernEq });

    EXPECT_EQ (describeMenu (*presets.presetDropdown.getRootMenu()), "Default, -, b, V (a, B), Z, -, " + actions);
    EXPECT_EQ (shown(), "Default");
    EXPECT_EQ (rack().getNumChildren(), 0) << "it is not loaded";

    // A file in the folder's place is left alone.
    ASSERT_TRUE (RackPresets::getFolder().deleteRecursively() && RackPresets::getFolder().replaceWithText ("mine"));
    presets.rebuildMenu();
    EXPECT_EQ (describeMenu (*presets.presetDropdown.getRootMenu()), actions);
    EXPECT_EQ (RackPresets::getFolder().loadFileAsString(), "mine");
}

TEST_F (Header, loadsOnlyTheSlotsAndStepsThroughTheList)
{
    makePreset ("A.vmrl", { EffectType::modernEq, EffectType::modernCompressor });
    // Written as a good preset first and then spoiled, so it is in the list but cannot be loaded.
    makePreset ("B.vmrl", {}).replaceWithText ("damaged");
    makePreset ("C.vmrl", {});
    // Three slots against the two in A, so a load that merely overwrote slots would leave one
    // behind.
    fixture.addEffects (Rack::monitor, { EffectType::channelStrip, EffectType::channelStrip, EffectType::channelStrip });

    presets.selectNextPreset();
    deliverMessages();
    EXPECT_EQ (shown(), "A");
    EXPECT_EQ (typesIn (rack()), (std::vector<int> { EffectType::modernEq, EffectType::modernCompressor }));
    EXPECT_TRUE (rack().getChild (1).hasType ("fx1"));
    EXPECT_EQ (rack()[Id::preset], "A.vmrl");
    EXPECT_EQ (static_cast<double> (rack()[Id::inputTrim]), 0.0);

    // B cannot be read, so the name and the rack stay with A. The position in the list still moves
    // on, otherwise the next step would try B again and never reach C.
    presets.selectNextPreset();
    EXPECT_EQ (shown(), "A");
    presets.selectNextPreset();
    EXPECT_EQ (shown(), "C");
    EXPECT_EQ (rack().getNumChildren(), 0);

    // While the host is changing, a step does nothing. Once that is over, the step from C, the
    // last preset, wraps round to A.
    fixture.isChanging = true;
    presets.selectNextPreset();
    EXPECT_EQ (shown(), "C");
    fixture.isChanging = false;
    presets.selectNextPreset();
    EXPECT_EQ (shown(), "A");
}

TEST_F (Header, leavesTheRackAloneWhenAFileIsNoPreset)
{
    const auto file = makePreset ("A.vmrl", { EffectType::modernEq });
    choose (PresetSelector::firstPresetId);

    // One byte too few and one byte too many: a file has to end exactly where its content ends.
    auto cut = bytesOf (file), longer = cut;
    cut.setSize (cut.getSize() - 1);
    longer.append ("x", 1);
    juce::MemoryBlock hugeArray;
    hugeArray.loadFromHexString ("6D 00 01 01 61 00 01 06 07 04 FF FF FF 7F");

    for (const auto& bytes : { juce::MemoryBlock ("some text\n", 10), cut, longer, hugeArray })
    {
        const auto other = file.getSiblingFile ("other.vmrl");
        ASSERT_TRUE (other.replaceWithData (bytes.getData(), bytes.getSize()));
        // Closed in each round, so that a visible dialog belongs to this file and not to the one
        // before.
        dialog.close();
        choose (PresetSelector::openId, other);
        EXPECT_TRUE (dialog.isVisible());
        EXPECT_EQ (shown(), "A");
        EXPECT_EQ (rack().getNumChildren(), 1);
    }
}

TEST_F (Header, marksWhatChangesTheSound)
{
    const auto file = makePreset ("A.vmrl", { EffectType::modernEq, EffectType::modernCompressor });
    // Takes the value away from the third parameter of the first slot, which the row "an effect's
    // first value" needs.
    auto stored = RackPresets::read (file);
    stored.getChild (0).getChildWithName (Id::parameters).getChild (2).removeProperty (Id::value, nullptr);
    ASSERT_TRUE (RackPresets::write (file, stored));

    // The rows without .marks must leave the preset unmarked. The sibling one after parameter() is
    // the third parameter, which has no value in the file, so giving it one for the first time
    // does not count as a change.
    const struct
    {
        const char* name;
        std::function<void()> change;
        bool marks = false;
    } rows[] = {
        { .name = "a value", .change = [this] { turnKnob(); }, .marks = true },
        { .name = "a slot's bypass", .change = [this] { rack().getChild (0).setProperty (Id::bypassed, true, nullptr); }, .marks = true },
        { .name = "a slot goes", .change = [this] { rack().removeChild (0, nullptr); }, .marks = true },
        { .name = "a slot moves", .change = [this] { rack().moveChild (0, 1, nullptr); }, .marks = true },
        { .name = "an effect's first value", .change = [this] { parameter().getSibling (1).setProperty (Id::value, 1.0, nullptr); } },
        { .name = "an effect's preset", .change = [this] { rack().getChild (0).setProperty (Id::fxPresetName, "x", nullptr); } },
        { .name = "the rack's bypass", .change = [this] { rack().setProperty (Id::bypassed, true, nullptr); } },
    };

    for (const auto& row : rows)
    {
        // Loads the preset afresh, which undoes what the row before did to the slots.
        choose (PresetSelector::firstPresetId);
        row.change();
        // Synchronous, so the listeners have run before the box is read.
        fixture.sendSynchronousChangeMessage();
        EXPECT_EQ (shown(), row.marks ? "A*" : "A") << row.name;
        EXPECT_EQ (canSave(), row.marks) << row.name;
    }
}

TEST_F (Header, savesTheRackAndNeverLosesAPreset)
{
    fixture.linkChannel ({});
    choose (PresetSelector::saveAsId);
    EXPECT_EQ (shown(), "") << "a dialog was cancelled";

    const auto file = RackPresets::getFolder().getChildFile ("Mix 1.2.vmrl");
    // The name has a dot but no preset ending. The ending is added to it, and ".2" is not taken
    // for one that could be replaced.
    choose (PresetSelector::saveAsId, file.getSiblingFile ("Mix 1.2"));
    // Pins the size and the first bytes, so a change of the format shows even when reading and
    // writing still agree with each other.
    EXPECT_EQ (file.getSize(), 129);
    EXPECT_EQ (juce::String::toHexString (bytesOf (file).getData(), 12), "6d 6f 6e 69 74 6f 72 46 78 00 01 07");
    EXPECT_EQ (shown(), "Mix 1.2");
    // The selector of the other tab lists the new file too.
    EXPECT_EQ (header.getPresetSelector (Rack::print).presetDropdown.getItemText (0), "Mix 1.2");

    fixture.addEffects (Rack::monitor, { EffectType::modernEq });
    // A dialog would be cancelled here, so Save has to write to the named file without asking.
    choose (PresetSelector::saveId);
    EXPECT_EQ (shown(), "Mix 1.2");
    EXPECT_TRUE (RackPresets::read (file).isEquivalentTo (rack()));

    // Nobody may write here, whatever rights the test has.
    turnKnob();
    choose (PresetSelector::saveAsId, file.getChildFile ("inside a file"));
    EXPECT_EQ (proposal, "Mix 1.2.vmrl");
    EXPECT_TRUE (dialog.isVisible());
    EXPECT_EQ (shown(), "Mix 1.2*");
    EXPECT_FALSE (RackPresets::read (file).isEquivalentTo (rack()));

    // A factory preset can be opened and changed, but Save stays disabled for it.
    choose (PresetSelector::openId, makePreset ("Factory.vmrlf", { EffectType::modernEq }));
    turnKnob();
    EXPECT_FALSE (canSave());
}

TEST_F (Header, savesOnlyThePresetThatThisRackNames)
{
    const auto first = makePreset ("A.vmrl", { EffectType::modernEq });
    const auto second = makePreset ("Sub/B.vmrl", { EffectType::modernEq });
    const auto outside = makePreset ("../C.vmrl", { EffectType::modernEq });
    const auto untouched = bytesOf (first);

    choose (PresetSelector::openId, first);
    turnKnob();
    // The rack of the second input names its preset by file name alone, although the file lies in
    // "Sub". After the link changes, Save has to follow this name and not A, which was opened
    // last.
    fixture.getInput (1).getChildWithName (Id::FX).getChildWithName (Id::monitorFx).setProperty (Id::preset, "B.vmrl", nullptr);
    fixture.linkChannel ({ 1, false });
    deliverMessages();
    EXPECT_EQ (shown(), "B");

    fixture.addEffects (Rack::monitor, { EffectType::modernCompressor });
    choose (PresetSelector::saveId);
    EXPECT_EQ (typesIn (RackPresets::read (second)), std::vector<int> { EffectType::modernCompressor });
    EXPECT_EQ (bytesOf (first), untouched);

    // A recall brings name and slots together.
    turnKnob();
    copyRack (RackPresets::read (first).setProperty (Id::preset, "A.vmrl", nullptr), rack());
    deliverMessages();
    EXPECT_EQ (shown(), "A");

    // These files exist, but a name with a path in it is not accepted as the rack's preset, so
    // Save stays disabled even after a change.
    for (const auto& path : { juce::String ("../C.vmrl"), juce::String ("Sub/B.vmrl"), outside.getFullPathName() })
    {
        rack().setProperty (Id::preset, path, nullptr);
        deliverMessages();
        turnKnob();
        EXPECT_FALSE (canSave()) << path;
    }
}

// Version A has no preset and B opens "Loud". Save in A must then ask for a name, and since that
// dialog is cancelled, the file has to stay as it was.
TEST_F (Header, neverSavesAVersionOverTheOthersPreset)
{
    const ABSideEffect rule (rack(), nullptr);
    const auto file = makePreset ("Loud.vmrl", { EffectType::modernEq });
    const auto untouched = bytesOf (file);
    fixture.addEffects (Rack::monitor, { EffectType::modernEq });
    turnKnob();

    findButton ("Version B")->onClick();
    choose (PresetSelector::openId, file);
    EXPECT_EQ (shown(), "Loud");

    findButton ("Version A")->onClick();
    deliverMessages();
    EXPECT_EQ (rack()[Id::preset], "") << "this version never had a preset";
    turnKnob();
    choose (PresetSelector::saveId);
    EXPECT_EQ (bytesOf (file), untouched);

    findButton ("Version B")->onClick();
    deliverMessages();
    // B was not touched in the meantime, yet it comes back marked as changed, and so Save is
    // offered.
    EXPECT_EQ (shown(), "Loud*");
    EXPECT_TRUE (canSave());

    // Copies B over A, and the preset's name goes with the slots.
    findButton ("Copy version")->onClick();
    findButton ("Version A")->onClick();
    EXPECT_EQ (rack()[Id::preset], "Loud.vmrl");
}

TEST_F (Header, comparesTwoVersionsOfTheRackThatItsTabShows)
{
    const ABSideEffect rule (rack(), nullptr);
    fixture.addEffects (Rack::monitor, { EffectType::modernEq });
    // Copying before B was ever visited stores nothing.
    findButton ("Copy version")->onClick();
    EXPECT_FALSE (ABSideEffect::getStoredVersion (rack()).isValid());

    findButton ("Version B")->onClick();
    EXPECT_TRUE (findButton ("Version B")->getToggleState());
    // B alone gets the compressor, so A must come back with its one slot. Copying A then brings B
    // down to one slot as well.
    fixture.addEffects (Rack::monitor, { EffectType::modernCompressor });
    findButton ("Version A")->onClick();
    EXPECT_EQ (rack().getNumChildren(), 1);

    findButton ("Copy version")->onClick();
    findButton ("Version B")->onClick();
    EXPECT_EQ (rack().getNumChildren(), 1);

    // The print rack has its own versions and is still on A, while the monitor rack is on B.
    fixture.application.setProperty (Id::visibleTab, HostModel::printTab, nullptr);
    EXPECT_TRUE (findButton ("Version A")->getToggleState());
    EXPECT_FALSE (presets.isVisible());

    fixture.application.setProperty (Id::visibleTab, HostModel::preampTab, nullptr);
    EXPECT_EQ (findButton ("Version A"), nullptr);
    EXPECT_EQ (findButton ("Next preset"), nullptr);
}

}
