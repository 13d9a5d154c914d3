#pragma once

#include "rack/editor/presets/Presetable.h"

namespace Vantor::Rack
{

class RackProcessor;

/** The presets of a whole rack. RackEditor owns this object, but the preset's name and changed mark are part of the
    rack's state. Message thread.
*/
class RackPresets final : public Presetable
{
public:
    RackPresets (RackProcessor&, QuestionPanel&);

    /** Shows the name and the changed mark from the rack's state. */
    void refresh();

    void setPresetName (const juce::String&) override;
    void setPresetDirty (bool hasChanged) override;

private:
    bool loadPresetFile (const juce::File&) override;
    bool savePresetFile (const juce::File&) override;

    RackProcessor& rack;
};

}
