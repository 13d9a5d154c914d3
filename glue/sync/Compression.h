#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Appends the data to the block as one zlib stream. */
void compress (const juce::MemoryOutputStream& data, int level, juce::MemoryBlock& destination);

/** Inflates one zlib stream; a damaged one gives what stands before the damage.
    Throws std::logic_error for more than 256 MB: a few bytes can announce any amount.
*/
juce::MemoryBlock inflate (const void* data, size_t size);

}
