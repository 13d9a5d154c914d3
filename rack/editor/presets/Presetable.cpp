/*
 * Builds the preset menu from a folder and carries out the choices made in it. The menu and
 * presetFiles are filled together, so a menu id leads straight to its file. Loads go through
 * confirmLoading and then load, saves go through save, and both end in setCurrentPreset, which
 * sets file, name and changed mark together. What a preset contains is left to loadPresetFile and
 * savePresetFile of the derived class. "Save" writes to currentPresetFile, which is therefore
 * dropped as soon as the name no longer fits it.
 */
#include "rack/editor/presets/Presetable.h"

#include "kit/editor/QuestionPanel.h"
#include "kit/presets/PresetFiles.h"
#include "kit/state/DictionaryBlob.h"
#include "platform/FileManager.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

// The extension of whole-rack presets. confirmLoading also compares presetType with it to choose
// its question.
constexpr auto rackType = "vnrfxrack";
constexpr auto defaultPresetName = "Default";

/** Presets whose name begins with a space are at the top of the menu, and "Save" never overwrites them. */
bool isProtected (const juce::File& file)
{
    return file.getFileName().startsWithChar (' ');
}

/** Adds the folder's presets to the menu and to the list, those of its sub-folders first. */
void scanPresetFolder (const PresetFolder& folder, const juce::String& extension, juce::PopupMenu& menu, juce::Array<juce::File>& files)
{
    for (const auto& child : folder.folders)
    {
        // The folders of the single effects lie inside the rack's preset folder, so a scan for
        // rack presets meets folders that are of no use to it.
        if (! child.holds (extension))
            continue;

        juce::PopupMenu subMenu;
        // The sub-folder appends to the same list, so the ids continue across sub-menus and stay
        // unique.
        scanPresetFolder (child, extension, subMenu, files);
        menu.addSubMenu (child.name, subMenu);
    }

    auto hasSeparator = false;

    for (const auto& file : folder.files)
    {
        if (! file.hasFileExtension (extension))
            continue;

        // The exchange lets only the first unprotected file add a separator: with " Init", "Bass"
        // and "Vocal" it stands before "Bass".
        if (! isProtected (file) && ! std::exchange (hasSeparator, true))
            menu.addSeparator();

        // The id must be taken before the file is added: the first file gets firstPresetId + 0,
        // and its index in the list is 0.
        menu.addItem (Presetable::firstPresetId + files.size(), file.getFileNameWithoutExtension());
        files.add (file);
    }
}

}

// A typeText of "Tube EQ" gives the folder "Tube EQ" and the extension "TubeEQ". An empty one
// gives the rack's preset folder itself. The dialogs are built from presetType and presetFolder,
// so these must stay declared before them.
Presetable::Presetable (const juce::String& typeText, QuestionPanel& panel, Look look)
    : PresetBox (std::move (look)),
      presetType (typeText.isEmpty() ? rackType : typeText.removeCharacters (" ")),
      presetFolder (userPresetFolderOf ("Vantor FX Rack").getChildFile (typeText)),
      dialogs (presetFolder, presetType, PresetDialogs::voiceOf (panel)),
      questions (panel)
{
    presetDropdown.setTextWhenNothingSelected (defaultPresetName);
    rebuildMenu();
}

void Presetable::rebuildMenu()
{
    juce::PopupMenu menu;
    // The ids are counted from the size of this list, so it must be empty before the scan.
    presetFiles.clear();
    scanPresetFolder (PresetFolder::scan (presetFolder), presetType, menu, presetFiles);
    menu.addSeparator();
    menu.addItem (openId, TRANS ("Open"));
    menu.addItem (saveId, TRANS ("Save"), false);
    menu.addItem (saveAsId, TRANS ("Save As"));
    menu.addItem (showFileId, TRANS ("Show in Finder"));
    setMenu (std::move (menu));
    showName();
}

void Presetable::handlePresetMenuSelection (int id)
{
    // Brings the changed mark up to date first. Otherwise confirmLoading could miss a change made
    // since the last update and replace it without asking.
    update();
    showName(); // the box now shows the clicked item, such as "Open"

    if (id == openId)
    {
        dialogs.chooseToOpen (TRANS ("Please select the preset you want to load..."),
                              [this] (const juce::File& file) { loadPresetWithConfirmation (file); });
    }
    else if (id == saveId)
    {
        // Without a file that still exists, or under the default name, "Save" asks for a file as
        // "Save As" does.
        if (currentPresetFile.existsAsFile() && presetName != defaultPresetName)
            save (currentPresetFile);
        else
            saveAs (TRANS ("Save"));
    }
    else if (id == saveAsId)
    {
        saveAs (TRANS ("Save As"));
    }
    else if (id == showFileId)
    {
        if (currentPresetFile.exists())
            Platform::showInFileManager (currentPresetFile);
    }
    else
    {
        // Reverses the numbering of scanPresetFolder: firstPresetId + 2 is the third file of the
        // list.
        loadPresetWithConfirmation (presetFiles[id - firstPresetId]);
    }
}

// Runs loadNow at once if nothing is unsaved, and otherwise hands it to the question panel. The
// function may thus run after the caller has returned, so it must own what it captures.
void Presetable::confirmLoading (std::function<void()> loadNow)
{
    if (! isPresetDirty())
    {
        loadNow();
        return;
    }

    const auto sentence = presetType == rackType
                              ? TRANS ("This action deletes all current FX instances in the Rack. Do you wish to proceed?")
                              : TRANS ("This action overwrites the current FX state. Do you wish to proceed?");

    questions.ask ({ .title = TRANS ("Unsaved Work"),
                     .sentence = sentence,
                     .answer = TRANS ("Yes"),
                     .refusal = TRANS ("No"),
                     .answerComesFirst = true },
                   std::move (loadNow));
}

void Presetable::loadPresetWithConfirmation (const juce::File& file)
{
    // The file is captured by value, since the caller's may be a temporary, as in
    // handlePresetMenuSelection.
    confirmLoading ([this, file] {
        if (! load (file))
            dialogs.tellUnreadable (file);
    });
}

void Presetable::loadNeighbour (int direction)
{
    if (presetFiles.isEmpty())
        return;

    confirmLoading ([this, direction] {
        // Looked up only when the load goes ahead, so that it fits the list and the current file
        // of that moment. It is -1 if the current file isn't in the list.
        auto position = presetFiles.indexOf (currentPresetFile);

        // Files that contain no preset are skipped.
        for (int attempt = 0; attempt < presetFiles.size(); ++attempt)
        {
            position = neighbour (position, direction, presetFiles.size());

            if (load (presetFiles[position]))
                return;
        }
    });
}

// The mark is cleared after loading, because loading itself changes the values that a derived
// class may watch.
bool Presetable::load (const juce::File& file)
{
    if (! loadPresetFile (file))
        return false;

    setCurrentPreset (file);
    return true;
}

// A failed write leaves the name, the current file and the changed mark as they were, so the work
// still counts as unsaved.
bool Presetable::save (const juce::File& file)
{
    if (! savePresetFile (file))
    {
        dialogs.tellUnsaved();
        return false;
    }

    setCurrentPreset (file);
    return true;
}

void Presetable::saveAs (const juce::String& title)
{
    dialogs.chooseToSave (title, presetDropdown.getText(), [this] (const juce::File& file) {
        // The new file has no menu entry until the menu is rebuilt, and showName can only then
        // select it.
        if (save (file))
            rebuildMenu();
    });
}

void Presetable::setCurrentPreset (const juce::File& file)
{
    // The file comes before the name, so that setPresetName finds the two in agreement and keeps
    // the file.
    setCurrentPresetFile (file);
    setPresetName (file.getFileNameWithoutExtension());
    setPresetDirty (false);
}

void Presetable::setPresetName (const juce::String& name)
{
    presetName = name;

    // With "Bass" as the current file, an empty name or "Vocal" clears the file, and "Save" has to
    // ask for a new one. Both branches end in showName.
    if (name != currentPresetFile.getFileNameWithoutExtension())
        setCurrentPresetFile ({});
    else
        showName();
}

void Presetable::setCurrentPresetFile (const juce::File& file)
{
    currentPresetFile = file;
    presetDropdown.setItemEnabled (saveId, file != juce::File() && ! isProtected (file));
    showName();
}

void Presetable::showName()
{
    // Id 0 selects nothing, so the box shows the default name set in the constructor. A preset
    // that isn't in the menu is shown as plain text. No notification is sent, so that showing a
    // name doesn't act as a choice from the menu.
    if (presetName.isEmpty() || presetName == defaultPresetName)
        presetDropdown.setSelectedId (0, juce::dontSendNotification);
    else if (const auto position = presetFiles.indexOf (currentPresetFile); position >= 0)
        presetDropdown.setSelectedId (firstPresetId + position, juce::dontSendNotification);
    else
        presetDropdown.setText (presetName, juce::dontSendNotification);
}

void Presetable::setPresetDirty (bool hasChanged)
{
    // The italics of the box are the only place where this class keeps the mark; isPresetDirty
    // reads them back.
    if (isPresetDirty() != hasChanged)
        presetDropdown.setItalic (hasChanged);
}

bool Presetable::writePresetFile (const juce::File& file, const EncodableDictionary& dictionary)
{
    return replaceFile (file, writeDictionary (dictionary));
}

std::unique_ptr<EncodableDictionary> Presetable::readPresetFile (const juce::File& file)
{
    // The qualification is needed because this method hides the free function of the same name.
    const auto content = Vantor::readPresetFile (file);
    return content.has_value() ? readDictionary (content->getData(), content->getSize()) : nullptr;
}

}
