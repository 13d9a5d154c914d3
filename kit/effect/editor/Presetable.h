#pragma once

#include "kit/editor/ParameterWatch.h"
#include "kit/presets/PresetBox.h"
#include "kit/presets/PresetDialogs.h"
#include "kit/presets/PresetLibrary.h"

#include <functional>
#include <vector>

namespace Vantor
{

class EffectProcessor;
class QuestionPanel;

/** An effect's presets: opens, saves and steps through them, and shows which one is loaded and, in italics, that it
    was changed since. The window places the box with addTo. Message thread.
*/
class Presetable final : public PresetBox
{
public:
    /** The preset counts as modified when one of the given parameters changes. */
    Presetable (EffectProcessor&, PresetFormat, std::vector<const BindableParameter*>, QuestionPanel&, Look = modernLook());

    const PresetLibrary library;
    PresetDialogs dialogs;

    /** Updates the box from the processor; the window's timer calls this. The first call scans for preset files. */
    void update();

    /** If set, this is called before a preset replaces unsaved changes, unless the user has switched that warning off.
        It must call load when the user agrees.
    */
    std::function<void (std::function<void()> load)> askBeforeReplacing;

    /** Loads the preset that is named "Default", if there is one. */
    void loadDefaultPreset();

    void presetMenuItemChosen (int id) override;

    /** Returns the file that "Save" writes to, or no file if the displayed name doesn't identify exactly one. */
    const juce::File& getCurrentPresetFile() const noexcept { return currentPresetFile; }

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

    void replaceWork (std::function<void()> load);
    void step (int direction) override;
    void loadNeighbour (int direction);
    bool presetNameChanged (const juce::File&, int position);
    void openPreset (const juce::File&, int position);
    bool loadPresetFile (const juce::File&);
    bool savePresetFile (const juce::File&);
    void setCurrentPreset (const juce::File&, int position);
    void save();
    void saveAs (const juce::String& title);

    EffectProcessor& effect;

    juce::Array<juce::File> presetFiles; // in menu order; a file can appear twice
    juce::File currentPresetFile;
    int currentPosition = -1; // index into presetFiles

    ParameterWatch parameters;
    int shownRevision; // the processor's state revision at the last update
    bool isListed = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Presetable)
};

}
