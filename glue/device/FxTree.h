#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

namespace FxChannelTree
{

/** A new effect channel: a print and a monitor rack, both empty. */
juce::ValueTree createDefault();

}

/** The slots of the racks, by effect type (see EffectTypes.h). */
namespace FxTree
{

/** A new slot with the effect's parameters at their defaults; an invalid tree for an effect that no slot can start with. */
juce::ValueTree writeDefaultParameters (int effectType, const juce::Identifier& slotType);

/** A slot's own properties as they start, on a node to copy them from. */
juce::ValueTree defaultsSlotState (int effectType);

/** What a slot of the print rack shows for this effect. The host's catalogue, by which effects are loaded, has more print builds. */
int printVariantOf (int effectType) noexcept;

/** The effect that a slot shows, which depends on its rack. */
int effectTypeToLoad (const juce::ValueTree& slot);

}

}
