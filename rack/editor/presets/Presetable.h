#pragma once

#include "kit/presets/PresetBox.h"
#include "kit/presets/PresetDialogs.h"
#include "kit/state/Encodable.h"

#include <functional>
#include <memory>

namespace Vantor::Rack
{

/** The presets of one effect or of a whole rack: opens, saves and steps through them, and asks before a preset replaces
    changed work. A derived class decides what a preset holds. Message thread.
*/
class Presetable : public PresetBox
{
public:
    enum MenuId
    {
        openId = 1,
        saveId,
        saveAsId,
        showFileId,
        firstPresetId
    };

    /** The type text names the folder and, without its blanks, the extension. That of whole racks is empty. */
    Presetable (const juce::String& typeText, QuestionPanel&, Look);

    const juce::String presetType;
    const juce::File presetFolder;
    PresetDialogs dialogs;

    /** Looks through the folder. "Save" is disabled until a preset is loaded. */
    void rebuildMenu();

    /** Takes note of what has changed the values since the last call. Each choice from the menu begins with it. */
    virtual void update() {}

    void handlePresetMenuSelection (int id);
    void loadPresetWithConfirmation (const juce::File&);
    void loadNextPreset() { loadNeighbour (1); }
    void loadPreviousPreset() { loadNeighbour (-1); }

    /** Shows the name. "Save" no longer writes to a file that bears another. */
    virtual void setPresetName (const juce::String&);

    /** The file to which "Save" writes, if any. It must hold the present sound, or what that was made from. */
    const juce::File& getCurrentPresetFile() const noexcept { return currentPresetFile; }
    void setCurrentPresetFile (const juce::File&);

    /** The box shows a changed preset in italics. */
    virtual void setPresetDirty (bool hasChanged);
    bool isPresetDirty() const noexcept { return presetDropdown.isItalic(); }

    [[nodiscard]] static bool writePresetFile (const juce::File&, const EncodableDictionary&);

    /** Null unless the file holds a dictionary. */
    [[nodiscard]] static std::unique_ptr<EncodableDictionary> readPresetFile (const juce::File&);

protected:
    /** On failure each leaves everything as it was. */
    virtual bool loadPresetFile (const juce::File&) = 0;
    virtual bool savePresetFile (const juce::File&) = 0;

private:
    void presetMenuItemChosen (int id) final { handlePresetMenuSelection (id); }
    void step (int direction) final { loadNeighbour (direction); }

    void confirmLoading (std::function<void()> load);
    void loadNeighbour (int direction);
    bool load (const juce::File&);
    bool save (const juce::File&);
    void saveAs (const juce::String& title);
    void setCurrentPreset (const juce::File&);
    void showName();

    QuestionPanel& questions;
    juce::Array<juce::File> presetFiles; // in the order of the menu
    juce::File currentPresetFile;
    juce::String presetName;
};

}
