#include "kit/presets/PresetDialogs.h"

#include "kit/editor/QuestionPanel.h"
#include "kit/presets/PresetFiles.h"

#include <utility>

namespace Vantor
{

namespace
{

juce::TextEditor* findNameBox (const juce::FileChooserDialogBox& dialog)
{
    for (auto* child : dialog.getContentComponent()->getChildren())
        if (dynamic_cast<juce::FileBrowserComponent*> (child) != nullptr)
            for (auto* control : child->getChildren())
                if (auto* box = dynamic_cast<juce::TextEditor*> (control))
                    return box;

    return nullptr;
}

/** Puts the name box first in the focus order, since the dialog only gets the focus once the window manager has shown it. */
void focusNameBox (juce::FileChooserDialogBox& dialog)
{
    auto* box = findNameBox (dialog);

    if (box == nullptr)
        return;

    box->setExplicitFocusOrder (1);
    box->onEscapeKey = [&dialog] { dialog.setVisible (false); }; // the name box would otherwise swallow Escape

    dialog.setWantsKeyboardFocus (false);
    dialog.giveAwayKeyboardFocus();
    dialog.grabKeyboardFocus();
}

}

PresetDialogs::Voice PresetDialogs::voiceOf (QuestionPanel& panel)
{
    const auto tell = [&panel] (const juce::String& sentence) { panel.tell (sentence); };
    const auto ask = [&panel] (const juce::String& sentence, const juce::String& answer, std::function<void()> onAnswer) {
        panel.ask ({ .sentence = sentence, .answer = answer }, std::move (onAnswer));
    };

    return { .tell = tell, .ask = ask };
}

PresetDialogs::PresetDialogs (juce::File folderToUse, juce::String extensionToUse, Voice voiceToUse)
    : folder (std::move (folderToUse)), extension (std::move (extensionToUse)), voice (std::move (voiceToUse))
{
    completeName = [this] (const juce::File& typed) { return withAppendedExtension (typed, extension); };

    chooseFile = [this] (const juce::String& title, const juce::String& nameToSave, FileCallback callback) {
        openFileDialog (title, nameToSave, std::move (callback));
    };
}

void PresetDialogs::chooseToOpen (const juce::String& title, FileCallback callback)
{
    chooseFile (title, {}, std::move (callback));
}

void PresetDialogs::chooseToSave (const juce::String& title, const juce::String& presetName, FileCallback callback)
{
    // A project can bring a name that no file may have here. The dialog takes "~" for the home folder, and the menu leaves out hidden files.
    const auto name = presetName.removeCharacters ("\\/:*?\"<>|").trim().trimCharactersAtStart (".~ ");
    const auto proposal = (name.isNotEmpty() ? name : TRANS ("New preset")) + "." + extension;

    // The dialog's own warning about an existing file would be answered by a Return that is still held.
    chooseFile (title, proposal, [this, callback = std::move (callback)] (const juce::File& typed) {
        const auto file = completeName (typed);

        const auto write = [alive = juce::WeakReference (this), callback, file] {
            if (alive != nullptr)
                callback (file);
        };

        if (file.exists())
            voice.ask (TRANS ("There is a preset of this name already:") + " " + file.getFileNameWithoutExtension(),
                       TRANS ("Replace"), write);
        else
            write();
    });
}

void PresetDialogs::tellUnreadable (const juce::File& file) const
{
    voice.tell (TRANS ("This file holds no preset:") + " " + file.getFileName());
}

void PresetDialogs::tellUnsaved() const
{
    voice.tell (TRANS ("The preset could not be saved. Is the disk full, or the folder write-protected?"));
}

void PresetDialogs::openFileDialog (const juce::String& title, const juce::String& nameToSave, FileCallback callback)
{
    const auto isSaving = nameToSave.isNotEmpty();

    if (isSaving)
        folder.createDirectory();

    const auto start = folder.isDirectory() ? folder : juce::File::getSpecialLocation (juce::File::userDocumentsDirectory);

#if JUCE_WINDOWS
    const auto& proposal = start; // Wine doesn't select a proposed name, and whoever types would add to it
#else
    const juce::File proposal (juce::File::addTrailingSeparator (start.getFullPathName()) + nameToSave);
#endif

    // The dialog has no parent, because inside the plug-in's window it would never get the keyboard focus.
    fileChooser = std::make_unique<juce::FileChooser> (title, proposal, "*." + extension);

    const auto finish = [alive = juce::WeakReference (this), callback = std::move (callback)] (const juce::FileChooser& chooser) {
        if (alive == nullptr)
            return;

        alive->systemDialog.reset();

        if (const auto file = chooser.getResult(); file != juce::File())
            callback (file);
    };

    const int mode = isSaving ? juce::FileBrowserComponent::saveMode : juce::FileBrowserComponent::openMode;
    fileChooser->launchAsync (mode | juce::FileBrowserComponent::canSelectFiles, finish);

    // Many DAWs keep a plug-in's window above all others, where it would hide the dialog that blocks it.
    if (auto* dialog = dynamic_cast<juce::FileChooserDialogBox*> (juce::Component::getCurrentlyModalComponent()))
    {
        dialog->setAlwaysOnTop (true);
        focusNameBox (*dialog);
    }
    else
    {
        systemDialog.emplace (title);
    }
}

}
