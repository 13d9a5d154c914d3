#include "rack/processor/EffectSlots.h"

#include <algorithm>
#include <utility>

namespace Vantor::Rack
{

void EffectSlots::set (List effects)
{
    const juce::ScopedLock scopedLock (lock);
    prepareNewcomers (effects); // the DAW may have prepared the rack anew since the first call

    List former;

    if (const auto* chain = playing.get(); chain != nullptr && preparation)
        former = chain->isHeard ? chain->effects : chain->former;

    slots = std::move (effects);

    for (size_t i = 0; i < slots.size(); ++i)
        slots[i]->slotNumber = static_cast<int> (i);

    playing.set (std::make_unique<const Chain> (slots, std::move (former), ! preparation));
}

void EffectSlots::freeRemoved()
{
    if (const auto* chain = playing.get(); chain != nullptr && chain->isHeard && ! chain->former.empty())
        playing.set (std::make_unique<const Chain> (slots, List(), true));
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

    if (const auto chain = playing.read())
        chain->isHeard = true; // the former effects are not prepared
}

void EffectSlots::release()
{
    const juce::ScopedLock scopedLock (lock);
    preparation.reset();
}

void EffectSlots::reset() noexcept
{
    if (const auto chain = playing.read())
        std::for_each (chain->effects.begin(), chain->effects.end(), [] (const auto& effect) { effect->reset(); });
}

void EffectSlots::setFollowing (bool shouldFollow) noexcept
{
    isFollowing = shouldFollow;

    if (const auto chain = playing.read(); chain && isFollowing)
        chain->isHeard = true;
}

void EffectSlots::process (juce::AudioBuffer<float>& buffer, juce::MidiBuffer& midi) noexcept
{
    const auto chain = playing.read();

    if (! chain)
        return;

    for (const auto& effect : chain->isHeard ? chain->effects : chain->former)
    {
        effect->setFollowing (isFollowing);
        effect->processBlock (buffer, midi);
    }
}

void EffectSlots::resume() noexcept
{
    if (const auto chain = playing.read())
        std::for_each (chain->effects.begin(), chain->effects.end(), [] (const auto& effect) { effect->resume(); });
}

}
