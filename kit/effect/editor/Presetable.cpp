/*
 * Keeps the preset box, its menu and the processor's stored preset name in step. The window's
 * timer calls update, which either adopts a restored state or marks the preset as modified.
 * Opening and stepping pass through replaceWork, which may ask first, and end in setCurrentPreset
 * once a file has loaded; saving ends there too. currentPosition says which menu entry is ticked,
 * while currentPresetFile says where Save writes, and the two can differ when several files share
 * a name.
 */
#include "kit/effect/editor/Presetable.h"

#include "kit/effect/EffectProcessor.h"
#include "kit/presets/PresetFiles.h"
#include "platform/FileManager.h"

#include <utility>

namespace Vantor
{

namespace
{

constexpr auto defaultPresetName = "Default";

}

Presetable::Presetable (EffectProcessor& effectToUse, PresetFormat format, std::vector<const BindableParameter*> soundParameters,
                        QuestionPanel& questions, Look look)
    : PresetBox (std::move (look)),
      library (std::move (format)),
      dialogs (library.userPresetFolder, library.format.extension, PresetDialogs::voiceOf (questions)),
      effect (effectToUse),
      parameters (std::move (soundParameters)),
      shownRevision (effect.getStateRevision())
{
    dialogs.completeName = [this] (const juce::File& typed) { return library.withExtension (typed); };

    // No files are listed yet, so the stored name is set as plain text. The first update finds the
    // matching menu item.
    presetDropdown.setText (effect.getStoredPresetName(), juce::dontSendNotification);
    presetDropdown.setTextWhenNothingSelected (defaultPresetName);
    showDirty (effect.isPresetDirty());
}

void Presetable::update()
{
    // The parameters are read before the revision, so that a state restored meanwhile on another thread is noticed now
    // or next time.
    const auto haveChanged = parameters.haveChanged();

    // shownRevision is left alone here, so a later call still notices the new revision.
    if (effect.isRestoring())
        return;

    const auto revision = effect.getStateRevision();
    // If 4 was shown and the revision is now 5, exchange returns 4 and stores 5, which counts as
    // restored. The next call compares 5 with 5.
    const auto wasRestored = std::exchange (shownRevision, revision) != revision;
    const auto isFirstCall = ! std::exchange (isListed, true);

    if (isFirstCall)
    {
        library.prepareUserFolder();
        rebuildMenu();
    }

    if (isFirstCall || wasRestored)
        recallPresetSelection();

    // Parameter changes that come with a restored state are not edits, so that state keeps its own
    // modified flag.
    if (haveChanged && ! wasRestored)
        setPresetDirty (true);
}

void Presetable::rebuildMenu()
{
    juce::PopupMenu menu;
    // Item ids are the position plus firstPresetId, so the file at position 2 has id 7. updateName
    // and presetMenuItemChosen rely on this.
    presetFiles = library.addToMenu (menu, firstPresetId);
    menu.addSeparator();
    menu.addItem (openId, TRANS ("Open"));
    menu.addItem (saveId, TRANS ("Save"));
    menu.addItem (saveAsId, TRANS ("Save As"));
    menu.addItem (showFolderId, TRANS ("Show in Explorer"));
    setMenu (std::move (menu));

    // For a position of -1, the array returns an empty file. A file that is listed twice keeps its
    // position if it is still there; otherwise the first match is taken.
    if (presetFiles[currentPosition] != currentPresetFile)
        currentPosition = presetFiles.indexOf (currentPresetFile);
}

void Presetable::recallPresetSelection()
{
    const auto name = effect.getStoredPresetName();
    const auto& opened = effect.openedPreset;
    currentPresetFile = juce::File();
    currentPosition = -1;

    // The processor remembers the last opened file, which tells files with the same name apart.
    // This counts only while the state is the same one, the file still exists and the stored name
    // matches.
    if (opened.stateRevision == effect.getStateRevision() && opened.file.existsAsFile() && opened.file.getFileNameWithoutExtension() == name)
    {
        currentPresetFile = opened.file;
        // The list may have been scanned again since the file was opened, so the remembered
        // position is checked first.
        currentPosition = presetFiles[opened.menuPosition] == opened.file ? opened.menuPosition : presetFiles.indexOf (opened.file);
    }
    else
    {
        // An empty name means "Default", unless it is hidden by the marker for an old rack's state.
        const auto wanted = effect.getPresetName().isEmpty() ? juce::String (defaultPresetName) : name;
        // Without a stored name, no file becomes the target of Save, even if a "Default" file gets
        // selected below.
        auto isUnique = name.isNotEmpty();

        // Running backwards leaves currentPosition at the first match. If different files at 2 and
        // 6 match, 6 is taken first, then 2 replaces it and isUnique turns false: entry 2 is
        // selected, but currentPresetFile stays empty. The same file listed twice still counts as
        // unique.
        for (int i = presetFiles.size(); --i >= 0;)
        {
            if (presetFiles[i].getFileNameWithoutExtension() != wanted)
                continue;

            isUnique = isUnique && (currentPosition < 0 || presetFiles[i] == presetFiles[currentPosition]);
            currentPosition = i;
        }

        if (isUnique && currentPosition >= 0)
            currentPresetFile = presetFiles[currentPosition];
    }

    // A preset opened from outside the list has no position but does have a file, so it isn't
    // missing. A missing one is shown in italics, although the processor's own flag stays as it
    // was.
    const auto isMissing = name.isNotEmpty() && currentPosition < 0 && currentPresetFile == juce::File();
    updateName();
    showDirty (effect.isPresetDirty() || isMissing);
}

/** Shows the name, and ticks its item in the menu. */
void Presetable::updateName()
{
    const auto name = effect.getStoredPresetName();

    // Id 0 selects nothing, so the box shows its placeholder text, "Default".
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
    presetDropdown.setItemEnabled (saveId, ! library.isReadOnly (currentPresetFile) && (hasChanged || currentPresetFile != juce::File()));
}

void Presetable::setPresetDirty (bool hasChanged)
{
    // The flag and the italics are compared separately, because a missing preset is shown in
    // italics while the processor counts it as unmodified.
    if (effect.isPresetDirty() != hasChanged)
        effect.setPresetDirty (hasChanged);

    if (presetDropdown.isItalic() != hasChanged)
        showDirty (hasChanged);
}

void Presetable::presetMenuItemChosen (int id)
{
    updateName(); // the box would otherwise show the text of the clicked item

    if (id == openId)
        dialogs.chooseToOpen (TRANS ("Please select the preset you want to load..."),
                              [this] (const juce::File& file) { openPreset (file, presetFiles.indexOf (file)); });
    else if (id == saveId)
        save();
    else if (id == saveAsId)
        saveAs (TRANS ("Save As"));
    else if (id == showFolderId)
        Platform::showInFileManager (currentPresetFile.exists() ? currentPresetFile : library.userPresetFolder);
    else
        openPreset (presetFiles[id - firstPresetId], id - firstPresetId);
}

void Presetable::loadDefaultPreset()
{
    // The list is empty until the first update, and this method may run before the timer does.
    update();

    for (int i = 0; i < presetFiles.size(); ++i)
        if (presetFiles[i].getFileNameWithoutExtension() == defaultPresetName && presetNameChanged (presetFiles[i], i))
            return;
}

// Runs load at once, or hands it to the callback. If the callback never calls it, the current
// preset stays.
void Presetable::replaceWork (std::function<void()> load)
{
    if (askBeforeReplacing != nullptr && effect.isPresetDirty() && effect.showsPresetWarning())
        askBeforeReplacing (std::move (load));
    else
        load();
}

void Presetable::step (int direction)
{
    // loadNeighbour reads currentPosition only when it runs, so it starts from the preset that is
    // current after the answer.
    if (! presetFiles.isEmpty())
        replaceWork ([this, direction] { loadNeighbour (direction); });
}

void Presetable::loadNeighbour (int direction)
{
    // The search moves a local copy, so the selection stays as it was if no file loads. The number
    // of attempts is limited to the length of the list.
    auto position = currentPosition;

    // Files that hold no preset are skipped.
    for (int attempt = 0; attempt < presetFiles.size(); ++attempt)
    {
        position = neighbour (position, direction, presetFiles.size());

        if (presetNameChanged (presetFiles[position], position))
            return;
    }
}

void Presetable::openPreset (const juce::File& file, int position)
{
    // The file is captured by value, because the answer to the question may come after this method
    // has returned.
    replaceWork ([this, file, position] {
        if (! presetNameChanged (file, position))
            dialogs.tellUnreadable (file);
    });
}

/** Loads the preset and shows its name, or returns false. */
bool Presetable::presetNameChanged (const juce::File& file, int position)
{
    // On failure the name, the selection and the modified flag are left as they were.
    if (! loadPresetFile (file))
        return false;

    setCurrentPreset (file, position);
    return true;
}

bool Presetable::loadPresetFile (const juce::File& file)
{
    const auto content = readPresetFile (file);
    return content.has_value() && effect.loadPreset (content->getData(), content->getSize());
}

bool Presetable::savePresetFile (const juce::File& file)
{
    // The name inside the preset is taken from the file it is written to.
    if (replaceFile (file, effect.makePreset (file.getFileNameWithoutExtension())))
        return true;

    dialogs.tellUnsaved();
    return false;
}

/** Records that the effect's state now equals this preset. */
void Presetable::setCurrentPreset (const juce::File& file, int position)
{
    effect.setPresetName (file.getFileNameWithoutExtension());
    effect.setPresetDirty (false);

    // The revision is read after the load and the two setters, so that update doesn't take their
    // effects for a restored state.
    shownRevision = effect.getStateRevision();
    // The result is ignored on purpose: the call uses up the changes that loading made, which
    // update would otherwise count as edits.
    parameters.haveChanged();

    currentPresetFile = file;
    currentPosition = position;
    // This is kept in the processor, so recallPresetSelection can still find the file after the
    // window was closed and opened again.
    effect.openedPreset = { file, position, shownRevision };
    updateName();
    showDirty (false);
}

void Presetable::save()
{
    // A state that has just been restored is not the preset that the user meant to save.
    if (shownRevision != effect.getStateRevision())
        return;

    // Without an existing, writable file of its own, the preset goes to Save As. So does
    // "Default", which is therefore never overwritten directly.
    if (! currentPresetFile.existsAsFile() || library.isReadOnly (currentPresetFile) || currentPresetFile.getFileNameWithoutExtension() == defaultPresetName)
        saveAs (TRANS ("Save"));
    else if (savePresetFile (currentPresetFile))
        setCurrentPreset (currentPresetFile, currentPosition);
}

void Presetable::saveAs (const juce::String& title)
{
    dialogs.chooseToSave (title, presetDropdown.getText(), [this] (const juce::File& file) {
        if (! savePresetFile (file))
            return;

        // The new file has to be in the list before its position is looked up.
        rebuildMenu();
        setCurrentPreset (file, presetFiles.indexOf (file));
    });
}

}
