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

/** Returns a node with the default properties of a slot, to copy them from. */
juce::ValueTree defaultsSlotState (int effectType);

/** The Print build that a print-rack slot shows for this effect. FxCatalogue, which is used for loading, knows more of
    them.
*/
int printVariantOf (int effectType) noexcept;

/** The effect that a slot shows, which depends on its rack. */
int effectTypeToLoad (const juce::ValueTree& slot);

}

}
