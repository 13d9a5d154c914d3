#pragma once

#include "kit/editor/ParameterWatch.h"
#include "rack/editor/presets/Presetable.h"

#include <vector>

namespace Vantor::Rack
{

class FXProcessor;

/** The presets of one effect's parameters. Their name and changed mark last as long as the effect's editor, and the name
    only as long as no state of the whole rack replaces the values.
*/
class EffectPresets final : public Presetable
{
public:
    /** A preset counts as changed when one of the parameters has changed. */
    EffectPresets (FXProcessor&, std::vector<const BindableParameter*>, QuestionPanel&, Look);

    /** The editor's timer calls it too. */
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
