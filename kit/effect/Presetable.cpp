/*
 * Keeps the preset box in step with the processor, and loads and saves preset files. update()
 * polls: a new state revision makes it look up the stored name again, while a parameter change
 * without one marks the preset as changed. The menu and the arrows load through
 * presetNameChanged(), and both loading and saving end in setCurrentPreset(), which makes the file
 * the current one. Positions index presetFiles, and a menu id is firstPresetId plus the position,
 * so the list and the menu must be rebuilt together.
 */
#include "kit/effect/Presetable.h"

#include "kit/editor/QuestionPanel.h"
#include "kit/effect/EffectProcessor.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/KitArtwork.h"
#include "platform/FileManager.h"

#include <utility>

namespace Vantor
{

namespace
{

constexpr auto defaultPresetName = "Default";
constexpr auto largestPreset = 16 * 1024 * 1024; // bytes; real ones have a few thousand

CustomDrawableButton::Design arrowDesign (const char* picture)
{
    const auto image = kitArtwork().getImage (picture);
    return { .offImage = image, .onImage = image, .imageArea = { 2.0f, 4.5f, 6.0f, 11.0f }, .shapeArea = { 10.0f, 20.0f } };
}

/** Writes beside the file first: whatever fails, the old file is still there. */
bool replaceFile (const juce::File& file, const juce::MemoryBlock& content)
{
    // Moving another file over it would not ask whether it is write-protected.
    if (file.exists() && ! file.hasWriteAccess())
        return false;

    // The name is short, since the preset's own may already be as long as names can be.
    const juce::TemporaryFile temporary (file, file.getSiblingFile ("." + juce::Uuid().toString()));

    {
        // The inner block closes the stream before the file is moved, since Windows doesn't move a
        // file that is open for writing.
        juce::FileOutputStream stream (temporary.getFile());

        if (! stream.openedOk() || ! stream.write (content.getData(), content.getSize()))
            return false;

        // Written data may still be in the stream's buffer, so a full disk may show only after the
        // flush.
        stream.flush();

        if (stream.getStatus().failed())
            return false;
    }

    // On the earlier returns, the destructor of the temporary file deletes what was written.
    return temporary.overwriteTargetFileWithTemporary();
}

}

// Shows the stored name as mere text at first, because the file list is not read before the first
// update().
Presetable::Presetable (EffectProcessor& effectToUse, PresetFormat format, std::vector<const BindableParameter*> soundParameters, QuestionPanel& panel)
    : previousPresetButton (arrowDesign ("preset-previous")),
      nextPresetButton (arrowDesign ("preset-next")),
      effect (effectToUse),
      questions (panel),
      library (std::move (format)),
      parameters (std::move (soundParameters)),
      shownRevision (effect.getStateRevision())
{
    chooseFile = [this] (const juce::String& title, int flags, FileCallback callback) { openFileDialog (title, flags, std::move (callback)); };
    previousPresetButton.onClick = [this] { selectPreviousPreset(); };
    nextPresetButton.onClick = [this] { selectNextPreset(); };

    previousPresetButton.setTitle (TRANS ("Previous preset"));
    nextPresetButton.setTitle (TRANS ("Next preset"));
    presetDropdown.setTitle (TRANS ("Preset"));
    presetDropdown.setText (effect.getStoredPresetName(), juce::dontSendNotification);
    presetDropdown.setTextWhenNothingSelected (defaultPresetName);
    showDirty (effect.isPresetDirty());
}

void Presetable::update()
{
    // In this order: a state that comes meanwhile, on another thread, is noticed now or the next time.
    const auto haveChanged = parameters.haveChanged();

    // Returns before the revision is noted, so the call after the restore still finds it new.
    if (effect.isRestoring())
        return;

    const auto revision = effect.getStateRevision();
    // The exchange notes the new revision at once, so each one that is seen leads to a single
    // recall.
    const auto wasRestored = std::exchange (shownRevision, revision) != revision;
    const auto isFirstCall = ! std::exchange (isListed, true);

    if (isFirstCall)
    {
        library.prepareUserFolder();
        rebuildMenu();
    }

    if (isFirstCall || wasRestored)
        recallPresetSelection();

    // A restored state moves parameters as well, but that is no edit: recallPresetSelection() has
    // already taken the mark from the processor.
    if (haveChanged && ! wasRestored)
        setPresetDirty (true);
}

void Presetable::rebuildMenu()
{
    auto& menu = *presetDropdown.getRootMenu();
    menu.clear();
    // The file at position 0 gets the id firstPresetId, the next one the id after it.
    presetFiles = library.addToMenu (menu, firstPresetId);
    menu.addSeparator();
    menu.addItem (openId, TRANS ("Open"));
    menu.addItem (saveId, TRANS ("Save"));
    menu.addItem (saveAsId, TRANS ("Save As"));
    menu.addItem (showFolderId, TRANS ("Show in Explorer"));

    // The box itself only tells of another choice than before, and a preset can be wanted once more.
    for (juce::PopupMenu::MenuItemIterator iterator (menu, true); iterator.next();)
        if (auto& item = iterator.getItem(); item.itemID != 0)
            item.action = [this, box = juce::Component::SafePointer<Dropdown> (&presetDropdown), id = item.itemID] {
                if (box != nullptr)
                    presetMenuItemChosen (id);
            };

    // New or deleted files shift the positions. The old one stays if it still holds the same file,
    // which matters for a file that stands in the menu twice; otherwise the first place counts, or
    // -1 if there is none.
    if (presetFiles[currentPosition] != currentPresetFile)
        currentPosition = presetFiles.indexOf (currentPresetFile);
}

void Presetable::recallPresetSelection()
{
    const auto name = effect.getStoredPresetName();
    const auto& opened = effect.openedPreset;
    currentPresetFile = juce::File();
    currentPosition = -1;

    // The processor remembers the opened file beyond the life of a window. The memory holds just
    // for the same state revision, an existing file and an unchanged name; then the file is
    // certain even if others share its name.
    if (opened.stateRevision == effect.getStateRevision() && opened.file.existsAsFile() && opened.file.getFileNameWithoutExtension() == name)
    {
        currentPresetFile = opened.file;
        currentPosition = presetFiles[opened.menuPosition] == opened.file ? opened.menuPosition : presetFiles.indexOf (opened.file);
    }
    else
    {
        const auto wanted = name.isNotEmpty() ? name : juce::String (defaultPresetName);
        // An empty name selects the default preset's place for stepping, but never a file for
        // "Save" to write to.
        auto isUnique = name.isNotEmpty();

        // Running backwards makes the first match win. With the name at positions 7 and 2,
        // position 2 remains, and the name counts as unique only if both entries are the same
        // file.
        for (int i = presetFiles.size(); --i >= 0;)
        {
            if (presetFiles[i].getFileNameWithoutExtension() != wanted)
                continue;

            isUnique = isUnique && (currentPosition < 0 || presetFiles[i] == presetFiles[currentPosition]);
            currentPosition = i;
        }

        // With an ambiguous name the position is still ticked, but no file is current, so save()
        // asks for one.
        if (isUnique && currentPosition >= 0)
            currentPresetFile = presetFiles[currentPosition];
    }

    // An old rack's effect has no preset that one could name.
    const auto isUnnamed = name.isEmpty() && effect.getPresetName().isNotEmpty();
    // A file opened from outside the list has no position either, yet it is not missing.
    const auto isMissing = name.isNotEmpty() && currentPosition < 0 && currentPresetFile == juce::File();
    presetDropdown.setTextWhenNothingSelected (isUnnamed ? "" : defaultPresetName);
    updateName();
    showDirty (effect.isPresetDirty() || isMissing);
}

/** Shows the name, and ticks its item in the menu. */
void Presetable::updateName()
{
    const auto name = effect.getStoredPresetName();

    // Id 0 selects nothing, so the box falls back to its text for that case and no item is ticked.
    if (name.isEmpty() || name == defaultPresetName)
        presetDropdown.setSelectedId (0, juce::dontSendNotification);
    else if (currentPosition >= 0)
        presetDropdown.setSelectedId (firstPresetId + currentPosition, juce::dontSendNotification);
    else
        presetDropdown.setText (name, juce::dontSendNotification);
}

void Presetable::showDirty (bool hasChanged)
{
    presetDropdown.setItalic (hasChanged);
    // A read-only preset can't be overwritten, and an unchanged state without a file offers
    // nothing to save.
    presetDropdown.setItemEnabled (saveId, ! library.isReadOnly (currentPresetFile) && (hasChanged || currentPresetFile != juce::File()));
}

void Presetable::setPresetDirty (bool hasChanged)
{
    // Processor and box are compared separately, since they can differ: a missing preset is shown
    // in italics though the processor doesn't count it as changed.
    if (effect.isPresetDirty() != hasChanged)
        effect.setPresetDirty (hasChanged);

    if (presetDropdown.isItalic() != hasChanged)
        showDirty (hasChanged);
}

void Presetable::presetMenuItemChosen (int id)
{
    // The four commands have the ids 1 to 4, so id 5 is the preset at position 0. A file chosen in
    // the dialog that is not in the list gets position -1.
    if (id == openId)
        chooseFile (TRANS ("Please select the preset you want to load..."), juce::FileBrowserComponent::openMode,
                    [this] (const juce::File& file) { openPreset (file, presetFiles.indexOf (file)); });
    else if (id == saveId)
        save();
    else if (id == saveAsId)
        saveAs (TRANS ("Save As"));
    else if (id == showFolderId)
        Platform::showInFileManager (currentPresetFile.exists() ? currentPresetFile : library.userPresetFolder);
    else
        openPreset (presetFiles[id - firstPresetId], id - firstPresetId);

    updateName(); // the box shows what was clicked
}

void Presetable::step (int direction)
{
    // For an empty list this is -1 and the loop doesn't run, which also keeps the remainder below
    // from dividing by zero. Otherwise each file is tried at most once, so a list without a
    // loadable preset ends the search.
    const auto last = presetFiles.size() - 1;
    auto position = currentPosition;

    // From a preset that is not in the list the way leads to an end of it. Files that hold none are passed by.
    for (int attempt = 0; attempt <= last; ++attempt)
    {
        if (position < 0)
            position = direction > 0 ? last : 0;
        else
            position = (position + direction + presetFiles.size()) % presetFiles.size();

        // Adding the size keeps the remainder from going negative: one step back from 0 in a list
        // of 10 is 9 % 10, the last file.
        if (presetNameChanged (presetFiles[position], position))
            return;
    }
}

void Presetable::openPreset (const juce::File& file, int position)
{
    if (! presetNameChanged (file, position))
        questions.tell (TRANS ("This file holds no preset:") + " " + file.getFileName());
}

/** Loads the preset and shows its name, or returns false. */
bool Presetable::presetNameChanged (const juce::File& file, int position)
{
    // After a failed load the current file, position and name stay as they were.
    if (! loadPresetFile (file))
        return false;

    setCurrentPreset (file, position);
    return true;
}

bool Presetable::loadPresetFile (const juce::File& file)
{
    juce::MemoryBlock content;

    // The size is checked before the content is read, so a huge file chosen by mistake doesn't
    // fill the memory.
    return file.existsAsFile() && file.getSize() <= largestPreset && file.loadFileAsData (content)
           && effect.loadPreset (content.getData(), content.getSize());
}

bool Presetable::savePresetFile (const juce::File& file)
{
    file.getParentDirectory().createDirectory();

    // The preset is given the file's name, the same that setCurrentPreset() stores in the
    // processor.
    if (replaceFile (file, effect.makePreset (file.getFileNameWithoutExtension())))
        return true;

    questions.tell (TRANS ("The preset could not be saved. Is the disk full, or the folder write-protected?"));
    return false;
}

/** The effect's state is this preset now. */
void Presetable::setCurrentPreset (const juce::File& file, int position)
{
    effect.setPresetName (file.getFileNameWithoutExtension());
    effect.setPresetDirty (false);

    // Noting the revision and the parameters here keeps the next update() from taking the load for
    // a restored state or an edit. That is why the result of haveChanged() is dropped.
    shownRevision = effect.getStateRevision();
    parameters.haveChanged();

    currentPresetFile = file;
    currentPosition = position;
    // Lets a window that is opened later find this very file in recallPresetSelection().
    effect.openedPreset = { file, position, shownRevision };
    updateName();
    showDirty (false);
}

void Presetable::save()
{
    // A state that has just come is not the preset that the person saw.
    if (shownRevision != effect.getStateRevision())
        return;

    // A preset named like the default one is never overwritten directly; the user chooses a file
    // instead.
    if (! currentPresetFile.existsAsFile() || library.isReadOnly (currentPresetFile) || currentPresetFile.getFileNameWithoutExtension() == defaultPresetName)
        saveAs (TRANS ("Save"));
    else if (savePresetFile (currentPresetFile))
        setCurrentPreset (currentPresetFile, currentPosition);
}

void Presetable::saveAs (const juce::String& title)
{
    const auto write = [this] (const juce::File& file) {
        if (! savePresetFile (file))
            return;

        // The menu comes first, since a new file has no position until the list is read again.
        rebuildMenu();
        setCurrentPreset (file, presetFiles.indexOf (file));
    };

    constexpr auto flags = juce::FileBrowserComponent::saveMode | juce::FileBrowserComponent::warnAboutOverwriting;

    // The dialog answers after this method has returned, so the callback holds its own copy of
    // write.
    chooseFile (title, flags, [this, write] (const juce::File& chosen) {
        const auto file = library.withExtension (chosen);

        // The dialog has only asked about the name as it was typed.
        if (file != chosen && file.exists())
            questions.ask (TRANS ("There is a preset of this name already:") + " " + file.getFileNameWithoutExtension(), TRANS ("Replace"), [write, file] { write (file); });
        else
            write (file);
    });
}

void Presetable::openFileDialog (const juce::String& title, int flags, FileCallback callback)
{
    library.userPresetFolder.createDirectory();
    // Kept as a member because launchAsync() returns at once, and the chooser must live until the
    // user has answered.
    fileChooser = std::make_unique<juce::FileChooser> (title, library.userPresetFolder, "*." + library.format.extension, true, false, presetDropdown.getTopLevelComponent());

    fileChooser->launchAsync (flags | juce::FileBrowserComponent::canSelectFiles,
                              [box = juce::Component::SafePointer<Dropdown> (&presetDropdown), callback = std::move (callback)] (const juce::FileChooser& chooser) {
                                  // The box belongs to this object, so its pointer turns null when
                                  // the window has gone, and the callback, which uses this object,
                                  // is skipped. An empty file means that the user cancelled.
                                  if (const auto file = chooser.getResult(); box != nullptr && file != juce::File())
                                      callback (file);
                              });
}

}
