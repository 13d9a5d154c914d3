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

/** The preset box of a rack, which opens, saves and steps through presets of whole racks. It shows the name in the rack's
    "preset", in italics once the rack has been modified.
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

    /** Shows the preset of this rack. Does nothing if it already does. */
    void setTree (const juce::ValueTree& rack);

    /** Lists the preset folder again. The first time this happens by itself, after the first painting. */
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
    juce::File currentFile; // empty unless the rack's preset is one of these files
    juce::File lastTriedFile; // a file that can't be read, from which the arrows go on
    bool isListed = false;
    const Platform::LivenessToken liveness;
    RackChangeWatch watch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PresetSelector)
};

}
