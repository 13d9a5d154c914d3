#pragma once

#include "rack/editor/presets/Presetable.h"

namespace Vantor::Rack
{

class RackProcessor;

/** The presets of a whole rack. The rack keeps their name and changed mark in its state. */
class RackPresets final : public Presetable
{
public:
    RackPresets (RackProcessor&, QuestionPanel&);

    /** Shows the rack's name and mark. */
    void refresh();

    void setPresetName (const juce::String&) override;
    void setPresetDirty (bool hasChanged) override;

private:
    bool loadPresetFile (const juce::File&) override;
    bool savePresetFile (const juce::File&) override;

    RackProcessor& rack;
};

}
