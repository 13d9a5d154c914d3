/*
 * Collects audio into one block and passes a pointer to it through the fifo. While the pointer is
 * in there the block belongs to the reader, so nothing is written until pop().
 */
#include "kit/dsp/feeds/AnalysisFeed.h"

#include <algorithm>

namespace Vantor
{

void AnalysisFeed::pushAnalyserBlock (const juce::AudioBuffer<float>& audio) noexcept
{
    if (! fifo.isEmpty())
        return;

    block.numChannels = std::min (audio.getNumChannels(), static_cast<int> (block.channels.size()));
    // What exceeds the block is dropped: at fillIndex 4000, 96 of 512 samples are taken.
    const auto length = std::min (audio.getNumSamples(), blockLength - fillIndex);

    for (int channel = 0; channel < block.numChannels; ++channel)
        std::copy_n (audio.getReadPointer (channel), length, block.channels[static_cast<std::size_t> (channel)].data() + fillIndex);

    fillIndex += length;

    if (fillIndex == blockLength)
    {
        fillIndex = 0;
        fifo.push (&block);
    }
}

AnalysisFeed::Block* AnalysisFeed::front() noexcept
{
    auto* const* const item = fifo.front();
    return item == nullptr ? nullptr : *item;
}

void AnalysisFeed::pop() noexcept
{
    fifo.pop();
}

}
