#pragma once

#include "host/model/HostModel.h"

#include <vector>

/** The changes that views make to a rack. They only write the tree; the loader then loads and removes the plug-ins. */
namespace Vantor::Mirel::RackEditing
{

/** The number of slots up to which the user can add effects. A preset or the control application can make more. */
constexpr int maxNumSlots = 4;

/** Returns the types of the effects that the visible tab offers, in their order. */
std::vector<int> getOfferedTypes (const HostModel&);

/** Adds the effect with its default settings, and shows it. */
void appendSlot (juce::ValueTree rack, int effectType);

/** Moves the slot inside its rack, and shows it. */
void moveSlot (const juce::ValueTree& slot, int newIndex);

void removeSlot (const juce::ValueTree& slot);

}
