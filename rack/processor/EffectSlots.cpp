#include "rack/processor/EffectSlots.h"

#include <algorithm>
#include <utility>

namespace Vantor::Rack
{

void EffectSlots::set (List effects)
{
    const juce::ScopedLock scopedLock (lock);
    prepareNewcomers (effects); // the DAW may have prepared the rack anew since the first call

    const auto firstChange = std::mismatch (effects.begin(), effects.end(), slots.begin(), slots.end()).first - effects.begin();
    slots = std::move (effects);

    for (size_t i = 0; i < slots.size(); ++i)
        slots[i]->slotNumber = static_cast<int> (i);

    playing.set (std::make_unique<const List> (slots));

    // What these effects remember is a signal that they no longer get. It can be far louder, and would ring on.
    std::for_each (slots.begin() + firstChange, slots.end(), [] (const auto& effect) { effect->resume(); });
}

void EffectSlots::prepareNewcomers (const List& effects)
{
    const juce::ScopedLock scopedLock (lock);

    if (! preparation)
        return;

    const auto [sampleRate, blockSize, numChannels] = *preparation;

    for (const auto& effect : effects)
        if (effect->getEffectSampleRate() != sampleRate || effect->getBlockSize() != blockSize || effect->getNumChannels() != numChannels)
            effect->prepareEffect (sampleRate, blockSize, numChannels);
}

void EffectSlots::prepare (double sampleRate, int blockSize, int numChannels)
{
    const juce::ScopedLock scopedLock (lock);
    preparation = Preparation { .sampleRate = sampleRate, .blockSize = blockSize, .numChannels = numChannels };

    for (const auto& effect : slots)
        effect->prepareEffect (sampleRate, blockSize, numChannels);
}

void EffectSlots::release()
{
    const juce::ScopedLock scopedLock (lock);
    preparation.reset();
}

void EffectSlots::reset() noexcept
{
    if (const auto effects = playing.read())
        std::for_each (effects->begin(), effects->end(), [] (const auto& effect) { effect->reset(); });
}

void EffectSlots::process (juce::AudioBuffer<float>& buffer, juce::MidiBuffer& midi) noexcept
{
    if (const auto effects = playing.read())
        std::for_each (effects->begin(), effects->end(), [&] (const auto& effect) { effect->processBlock (buffer, midi); });
}

void EffectSlots::resume() noexcept
{
    if (const auto effects = playing.read())
        std::for_each (effects->begin(), effects->end(), [] (const auto& effect) { effect->resume(); });
}

}
