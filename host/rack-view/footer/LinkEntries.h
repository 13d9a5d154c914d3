#pragma once

#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

namespace Vantor::Mirel
{

/** Returns what an instance can be linked to: nothing, each input that has racks, then the pairs of these inputs. */
std::vector<ChannelReference> getLinkEntries (const juce::ValueTree& device);

juce::String linkEntryName (ChannelReference);

}
