#pragma once

#include "host/Components/DialogComponent.h"
#include "host/model/HostModel.h"
#include "host/rack-view/header/RackChangeWatch.h"
#include "kit/presets/PresetBox.h"
#include "kit/presets/PresetDialogs.h"
#include "platform/LivenessToken.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** Opens, saves and steps through presets of a whole rack. It shows the name in the rack's "preset", in italics once
    the rack has changed.
*/
class PresetSelector final : public juce::Component,
                             public PresetBox
{
public:
    enum ItemId : int
    {
        openId = 1,
        showFileId,
        saveId,
        saveAsId,
        firstPresetId
    };

    PresetSelector (HostModel&, DialogComponent&);

    /** The same rack again changes nothing. */
    void setTree (const juce::ValueTree& rack);

    /** Looks through the folder. The first time follows the first picture by itself. */
    void rebuildMenu();

    void presetMenuItemChosen (int id) override;

    /** Shows that the rack has changed since its preset was loaded or saved. */
    void markModified();

    /** Called after "Save As", which may have added a file to the folder. */
    std::function<void()> onSavedAs;

    PresetDialogs dialogs;

    void paint (juce::Graphics&) override;

private:
    void step (int direction) override;

    void readPresetFile (const juce::File&);
    void writePresetFile (const juce::File&);
    void takeFile (const juce::File&);

    juce::String getPresetName() const;
    void followPresetName();
    int getPosition() const;
    void showName();
    void updateMenuItems();

    HostModel& model;
    juce::Array<juce::File> presetFiles; // in the order of the menu
    juce::File currentFile; // none while the rack names no file that is known
    juce::File lastTriedFile; // the arrows go on behind a file that can't be read
    bool isListed = false;
    const Platform::LivenessToken liveness;
    RackChangeWatch watch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PresetSelector)
};

}
