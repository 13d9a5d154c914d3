#pragma once

#include "kit/editor/ParameterWatch.h"
#include "kit/presets/PresetLibrary.h"
#include "kit/widgets/CustomDrawableButton.h"
#include "kit/widgets/Dropdown.h"

#include <functional>
#include <memory>
#include <vector>

namespace Vantor
{

class EffectProcessor;
class QuestionPanel;

/** A window's preset box with its two arrows: opens, saves and steps through presets, and shows which one is loaded
    and, in italics, that it was changed since. The window places the three controls. Message thread.
*/
class Presetable
{
public:
    /** A preset counts as changed when one of the parameters has changed. */
    Presetable (EffectProcessor&, PresetFormat, std::vector<const BindableParameter*>, QuestionPanel&);

    Dropdown presetDropdown;
    CustomDrawableButton previousPresetButton, nextPresetButton;

    /** Follows the processor; the window's timer calls it. The first call looks for the preset files. */
    void update();

    void presetMenuItemChosen (int id);
    void selectNextPreset() { step (1); }
    void selectPreviousPreset() { step (-1); }

    /** The preset that "Save" writes to: none unless it is clear which file is shown. */
    const juce::File& getCurrentPresetFile() const noexcept { return currentPresetFile; }

    /** Asks the user for a file, and calls back unless the user cancels. Tests answer in its place. */
    using FileCallback = std::function<void (const juce::File&)>;
    std::function<void (const juce::String& title, int flags, FileCallback)> chooseFile;

private:
    enum MenuId
    {
        openId = 1,
        saveId,
        saveAsId,
        showFolderId,
        firstPresetId
    };

    void rebuildMenu();
    void recallPresetSelection();
    void updateName();
    void showDirty (bool hasChanged);
    void setPresetDirty (bool hasChanged);

    void step (int direction);
    bool presetNameChanged (const juce::File&, int position);
    void openPreset (const juce::File&, int position);
    bool loadPresetFile (const juce::File&);
    bool savePresetFile (const juce::File&);
    void setCurrentPreset (const juce::File&, int position);
    void save();
    void saveAs (const juce::String& title);
    void openFileDialog (const juce::String& title, int flags, FileCallback);

    EffectProcessor& effect;
    QuestionPanel& questions;
    const PresetLibrary library;
    std::unique_ptr<juce::FileChooser> fileChooser;

    juce::Array<juce::File> presetFiles; // in the order of the menu, where a file can stand twice
    juce::File currentPresetFile;
    int currentPosition = -1; // in the menu

    ParameterWatch parameters;
    int shownRevision; // of the processor's state
    bool isListed = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Presetable)
};

}
