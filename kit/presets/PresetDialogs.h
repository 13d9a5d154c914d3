#pragma once

#include "platform/SystemDialog.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>
#include <memory>
#include <optional>

namespace Vantor
{

class QuestionPanel;

/** Asks the user which preset file to open or to save, and reports errors. The dialogs are asynchronous; nothing is
    called back when one is cancelled, or after this object is deleted. Message thread.
*/
class PresetDialogs
{
public:
    using FileCallback = std::function<void (const juce::File&)>;

    /** The callbacks through which a window shows notices and questions. */
    struct Voice
    {
        std::function<void (const juce::String& sentence)> tell;
        std::function<void (const juce::String& sentence, const juce::String& answer, std::function<void()> onAnswer)> ask;
    };

    static Voice voiceOf (QuestionPanel&);

    /** The dialogs begin in the folder, and list the files with this extension (without its dot). */
    PresetDialogs (juce::File folder, juce::String extension, Voice);

    void chooseToOpen (const juce::String& title, FileCallback);

    /** Proposes the name of the current preset, if it has one, and calls back with the completed file name. If that file
        exists, the user has agreed to replace it.
    */
    void chooseToSave (const juce::String& title, const juce::String& presetName, FileCallback);

    void tellUnreadable (const juce::File&) const;
    void tellUnsaved() const;

    /** Turns a typed name into the file to write. By default it appends a missing extension. */
    std::function<juce::File (const juce::File& typed)> completeName;

    /** Opens the file dialog: to save if it gets a name to propose, else to open. Tests replace this function. */
    std::function<void (const juce::String& title, const juce::String& nameToSave, FileCallback)> chooseFile;

private:
    void openFileDialog (const juce::String& title, const juce::String& nameToSave, FileCallback);

    const juce::File folder;
    const juce::String extension;
    const Voice voice;
    std::unique_ptr<juce::FileChooser> fileChooser;
    std::optional<Platform::SystemDialog> systemDialog;

    JUCE_DECLARE_WEAK_REFERENCEABLE (PresetDialogs)
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PresetDialogs)
};

}
