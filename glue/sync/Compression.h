#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Appends the data to the block as one zlib stream. */
void compress (const juce::MemoryOutputStream& data, int level, juce::MemoryBlock& destination);

/** Inflates one zlib stream; a damaged one yields the data before the damage. Throws std::logic_error beyond 256 MB,
    since a few bytes can expand to any size.
*/
juce::MemoryBlock inflate (const void* data, size_t size);

}
