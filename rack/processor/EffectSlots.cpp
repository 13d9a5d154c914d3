#include "rack/processor/EffectSlots.h"

#include <algorithm>
#include <utility>

namespace Vantor::Rack
{

void EffectSlots::append (std::shared_ptr<FXProcessor> effect)
{
    const juce::ScopedLock scopedLock (lock);

    if (preparation)
        effect->prepareEffect (preparation->sampleRate, preparation->blockSize, preparation->numChannels);

    slots.push_back (std::move (effect));
    publish();
}

void EffectSlots::remove (int index)
{
    const juce::ScopedLock scopedLock (lock);
    slots.erase (slots.begin() + index);
    publish();
}

void EffectSlots::move (int destination, int source)
{
    const juce::ScopedLock scopedLock (lock);
    auto effect = std::move (slots[static_cast<size_t> (source)]);
    slots.erase (slots.begin() + source);
    slots.insert (slots.begin() + destination, std::move (effect));
    publish();
}

void EffectSlots::publish()
{
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i]->slotNumber = static_cast<int> (i);

    playing.set (std::make_unique<const List> (slots));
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
