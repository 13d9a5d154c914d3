/*
 * Wraps JUCE's zlib streams for whole blocks in memory, with a limit on the inflated size.
 */
#include "glue/sync/Compression.h"

#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

constexpr juce::int64 largestInflatedSize = juce::int64 (256) << 20;

}

void compress (const juce::MemoryOutputStream& data, int level, juce::MemoryBlock& destination)
{
    juce::MemoryOutputStream output (destination, true);
    // Destroyed before output, so the end of the zlib stream is still written before the block is
    // trimmed.
    juce::GZIPCompressorOutputStream compressor (output, level);
    compressor.write (data.getData(), data.getDataSize());
}

juce::MemoryBlock inflate (const void* data, size_t size)
{
    juce::MemoryInputStream input (data, size, false);
    juce::GZIPDecompressorInputStream inflater (&input, false, juce::GZIPDecompressorInputStream::zlibFormat);

    juce::MemoryBlock inflated;
    juce::MemoryOutputStream output (inflated, false);

    // Asking for one byte beyond the limit tells exactly 256 MB, which passes, from more.
    if (output.writeFromInputStream (inflater, largestInflatedSize + 1) > largestInflatedSize)
        throw std::logic_error ("Decoder unexpected size of compressed data");

    // Trims the block to the bytes written; output is still alive here, so its destructor hasn't
    // done this yet.
    output.flush();
    return inflated;
}

}
