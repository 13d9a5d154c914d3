#pragma once

#include "kit/editor/ParameterWatch.h"
#include "rack/editor/presets/Presetable.h"

#include <vector>

namespace Vantor::Rack
{

class FXProcessor;

/** The presets of one effect's parameters. Their name and changed mark last as long as the effect's editor. */
class EffectPresets final : public Presetable
{
public:
    /** A preset counts as changed when one of the parameters has changed. */
    EffectPresets (FXProcessor&, std::vector<const BindableParameter*>, QuestionPanel&, Look);

    /** The editor's timer calls it. */
    void update();

    void setPresetDirty (bool hasChanged) override;

private:
    bool loadPresetFile (const juce::File&) override;
    bool savePresetFile (const juce::File&) override;

    FXProcessor& effect;
    ParameterWatch parameters;
};

}
