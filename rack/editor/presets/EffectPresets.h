#pragma once

#include "kit/editor/ParameterWatch.h"
#include "rack/editor/presets/Presetable.h"

#include <vector>

namespace Vantor::Rack
{

class FXProcessor;

/** The presets of one effect. The effect's editor owns this object, so the preset's name and changed mark are forgotten
    when another effect is shown. The name is also dropped when a state of the whole rack replaces the values. Message
    thread.
*/
class EffectPresets final : public Presetable
{
public:
    /** A preset is marked as changed when one of these parameters changes. */
    EffectPresets (FXProcessor&, std::vector<const BindableParameter*>, QuestionPanel&, Look);

    /** Also called by the editor's timer. */
    void update() override;

    void setPresetDirty (bool hasChanged) override;

private:
    bool loadPresetFile (const juce::File&) override;
    bool savePresetFile (const juce::File&) override;

    FXProcessor& effect;
    ParameterWatch parameters;
    int knownRevision;
};

}
