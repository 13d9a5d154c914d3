#pragma once

#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

/** Which inputs of an interface the instances are linked to. Every input counts its links in "fxLinkCount". */
namespace Vantor::Mirel::ChannelUse
{

/** Whether another instance than the one that is linked to `own` uses the channel. */
bool isUsedByOthers (const juce::ValueTree& inputs, ChannelReference, ChannelReference own);

/** Counts the links as if an instance had moved from one channel to the other already. */
void acquireLinkCount (const juce::ValueTree& inputs, ChannelReference newChannel, ChannelReference oldChannel);

/** Counts the links as they are, which ends all reservations. */
void countLinks (const juce::ValueTree& application);

/** The other instances that are linked to a channel of the interface which this one follows. */
std::vector<juce::ValueTree> findOthers (const juce::ValueTree& application, ChannelReference);

}
