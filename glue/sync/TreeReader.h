#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Reads what juce::ValueTree::writeToStream writes, from a peer that may be wrong: every count is held against
    the bytes that are left, and the depth is limited. Damaged data gives an invalid tree, never half of one.
*/
juce::ValueTree readTree (const void* data, size_t size);

/** The same, but data that go on behind the tree count as damaged too. */
juce::ValueTree readWholeTree (const void* data, size_t size);

}
