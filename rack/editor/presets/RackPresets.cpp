/*
 * Connects the preset box to the rack, whose settings hold the preset's name and changed mark. The
 * overridden setters write to the settings first and then call refresh, which copies both values
 * into the box through the base class.
 */
#include "rack/editor/presets/RackPresets.h"

#include "rack/editor/RackPalette.h"
#include "rack/processor/RackProcessor.h"

namespace Vantor::Rack
{

RackPresets::RackPresets (RackProcessor& rackToUse, QuestionPanel& panel)
    : Presetable ({}, panel, modernLook (RackPalette::windowColourProvider)), rack (rackToUse)
{
    presetDropdown.setTitle (TRANS ("Rack preset"));
    previousPresetButton.setTitle (TRANS ("Previous rack preset"));
    nextPresetButton.setTitle (TRANS ("Next rack preset"));
    // The rack may already have a named or changed preset when its editor is opened.
    refresh();
}

void RackPresets::refresh()
{
    // The calls name the base class because the overrides call refresh themselves and would
    // recurse without end.
    Presetable::setPresetName (rack.settings.getPresetName());
    Presetable::setPresetDirty (rack.settings.isPresetDirty());
}

void RackPresets::setPresetName (const juce::String& name)
{
    rack.settings.setPresetName (name);
    refresh();
}

void RackPresets::setPresetDirty (bool hasChanged)
{
    rack.settings.setPresetDirty (hasChanged, true);
    refresh();
}

bool RackPresets::loadPresetFile (const juce::File& file)
{
    const auto preset = readPresetFile (file);

    // A file without a dictionary leaves the rack untouched.
    if (preset != nullptr)
        rack.restorePreset (*preset, file.getFileNameWithoutExtension());

    return preset != nullptr;
}

bool RackPresets::savePresetFile (const juce::File& file)
{
    return writePresetFile (file, *rack.makeState());
}

}
