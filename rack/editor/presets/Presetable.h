#pragma once

#include "kit/presets/PresetBox.h"
#include "kit/presets/PresetDialogs.h"
#include "kit/state/Encodable.h"

#include <functional>
#include <memory>

namespace Vantor::Rack
{

/** The preset box of one effect or of a whole rack: opens, saves and steps through presets, and asks before one
    replaces unsaved changes. A derived class decides what a preset contains. Message thread.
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

    /** typeText is the name of the preset folder and, without its spaces, the files' extension. It is empty for the
        presets of whole racks, which have an extension of their own.
    */
    Presetable (const juce::String& typeText, QuestionPanel&, Look);

    const juce::String presetType;
    const juce::File presetFolder;
    PresetDialogs dialogs;

    /** Lists the presets that are in the folder now. "Save" is disabled until the next preset is loaded. */
    void rebuildMenu();

    /** Updates the name and the changed mark after changes of the values. Each choice from the menu begins with it. */
    virtual void update() {}

    void handlePresetMenuSelection (int id);
    void loadPresetWithConfirmation (const juce::File&);
    void loadNextPreset() { loadNeighbour (1); }
    void loadPreviousPreset() { loadNeighbour (-1); }

    /** Shows the name. If the current preset file has another name, "Save" no longer writes to it. */
    virtual void setPresetName (const juce::String&);

    /** The file to which "Save" writes, if any. It must be the preset from which the current sound was made. */
    const juce::File& getCurrentPresetFile() const noexcept { return currentPresetFile; }
    void setCurrentPresetFile (const juce::File&);

    /** Marks the preset as changed or unchanged. The box shows the name of a changed preset in italics. */
    virtual void setPresetDirty (bool hasChanged);
    bool isPresetDirty() const noexcept { return presetDropdown.isItalic(); }

    [[nodiscard]] static bool writePresetFile (const juce::File&, const EncodableDictionary&);

    /** Returns null if the file doesn't contain a dictionary. */
    [[nodiscard]] static std::unique_ptr<EncodableDictionary> readPresetFile (const juce::File&);

protected:
    /** Return false if the file can't be read or written. Then they change nothing. */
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
