/*
 * Rounds each volume or gain that changes below "mixers" by writing the whole number back to the
 * same property. That write calls the rule once more, where the value is already whole and nothing
 * changes.
 */
#include "glue/rules/mixers/RoundFaderValueSideEffects.h"

#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"

#include <cmath>

namespace Vantor
{

RoundFaderValueSideEffects::RoundFaderValueSideEffects (const juce::ValueTree& mixers, Transmitter* transmitterOrNull)
    : SideEffects (mixers, transmitterOrNull)
{
    check (mixers.hasType (Id::mixers), "RoundFaderValueSideEffects attached to wrong tree");
}

float RoundFaderValueSideEffects::roundValue (const PreampModels::Active& preamp, float value)
{
    // For vt57, 12.34 becomes 12.3; for other models it becomes 12.
    const auto step = preamp.getModelId() == PreampModels::vt57 ? 0.1f : 1.0f;
    return std::round (value / step) * step;
}

void RoundFaderValueSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed() || (property != Id::volume && property != Id::gain))
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    const auto value = static_cast<float> (static_cast<double> (changed[property]));
    // Halves go away from zero: -2.5 becomes -3.
    setProperty (changed, property, static_cast<double> (std::round (value)));
}

}
