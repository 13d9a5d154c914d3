#include "rack/editor/presets/EffectPresets.h"

#include "rack/effects/FXIdentifier.h"
#include "rack/effects/FXProcessor.h"
#include "rack/effects/StateKeys.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

/** The two variants of the program equaliser share their presets. */
juce::String typeTextOf (int identifier)
{
    return FXIdentifier::getName (identifier == FXIdentifier::solidStateProgramEq ? FXIdentifier::tubeProgramEq : identifier);
}

}

EffectPresets::EffectPresets (FXProcessor& effectToUse, std::vector<const BindableParameter*> soundParameters,
                              QuestionPanel& panel, Look look)
    : Presetable (typeTextOf (effectToUse.getFXIdentifier()), panel, std::move (look)),
      effect (effectToUse),
      parameters (std::move (soundParameters)),
      knownRevision (effect.getStateRevision())
{
}

void EffectPresets::update()
{
    const auto revision = effect.getStateRevision();
    const auto wasReplaced = std::exchange (knownRevision, revision) != revision;

    if (! parameters.haveChanged())
        return;

    if (wasReplaced)
        setPresetName ({}); // otherwise "Save" would write the new values over the preset of the old ones

    setPresetDirty (true);
}

void EffectPresets::setPresetDirty (bool hasChanged)
{
    // Changes so far, such as those of a preset that was just loaded, must not change the mark again.
    parameters.haveChanged();
    knownRevision = effect.getStateRevision();
    Presetable::setPresetDirty (hasChanged);
}

bool EffectPresets::loadPresetFile (const juce::File& file)
{
    const auto preset = readPresetFile (file);
    const auto* values = preset != nullptr ? preset->getDictionary (Key::parameters) : nullptr;

    if (values == nullptr)
        return false;

    effect.restorePreset (*values);
    return true;
}

bool EffectPresets::savePresetFile (const juce::File& file)
{
    return writePresetFile (file, *effect.makeDictionary());
}

}
