#pragma once

#include "host/model/HostModel.h"

#include <vector>

/** What the views do to a rack, and what they offer for it. They only write the tree: the loader follows. */
namespace Vantor::Mirel::RackEditing
{

/** The window adds effects up to this number. A preset or the control application can bring more. */
constexpr int maxNumSlots = 4;

/** The effect types that the visible tab offers, in their order. */
std::vector<int> getOfferedTypes (const HostModel&);

/** Adds the effect with its default settings, and shows it. */
void appendSlot (juce::ValueTree rack, int effectType);

/** Moves the slot inside its rack, and shows it. */
void moveSlot (const juce::ValueTree& slot, int newIndex);

void removeSlot (const juce::ValueTree& slot);

}
