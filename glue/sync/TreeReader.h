#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Reads the format of juce::ValueTree::writeToStream from untrusted data: every count is checked against the remaining
    bytes, and the depth is limited. Damaged data gives an invalid tree, never a partial one.
*/
juce::ValueTree readTree (const void* data, size_t size);

/** Like readTree, but trailing data counts as damage too. */
juce::ValueTree readWholeTree (const void* data, size_t size);

}
