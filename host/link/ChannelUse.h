#pragma once

#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

/** Tracks which inputs of an interface have instances linked to them. Each input counts its links in "fxLinkCount". */
namespace Vantor::Mirel::ChannelUse
{

/** Whether another instance uses the channel. `own` is the asking instance's link, which doesn't count. */
bool isUsedByOthers (const juce::ValueTree& inputs, ChannelReference, ChannelReference own);

/** Reserves the new channel: adjusts the counts as if the instance had already moved there from the old one. */
void acquireLinkCount (const juce::ValueTree& inputs, ChannelReference newChannel, ChannelReference oldChannel);

/** Counts the links that instances really have, which ends all reservations. */
void releaseLinkCount (const juce::ValueTree& application);

/** Whether an instance that follows the same interface is still changing its link, in a library before this instance's own.
    The libraries of all processes agree on their order.
*/
bool isEarlierLibraryLinking (const juce::ValueTree& application);

/** Returns the other instances that follow the same interface and whose links overlap this channel. */
std::vector<juce::ValueTree> findOthers (const juce::ValueTree& application, ChannelReference);

}
