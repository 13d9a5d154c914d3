#include "host/processor/chain/EffectChain.h"

#include "host/processor/proxies/ParameterProxies.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace Vantor::Mirel
{

namespace
{

/** Every fade has ended after this time, even with long blocks. */
constexpr juce::uint32 longestFadeMs = 100;

/** A plug-in that doesn't support this channel count keeps its layout. */
void fitChannels (juce::AudioPluginInstance& plugin, int numChannels)
{
    plugin.enableAllBuses();

    for (const auto isInput : { true, false })
    {
        auto* bus = plugin.getBus (isInput, 0);
        const auto layout = bus != nullptr ? bus->supportedLayoutWithChannels (numChannels) : juce::AudioChannelSet();

        if (! layout.isDisabled() && bus->getNumberOfChannels() != numChannels)
            bus->setCurrentLayout (layout);
    }
}

}

EffectChain::EffectChain (Rack ownRack, const EffectsChannel& ownChannel, ParameterProxies* proxiesToBind)
    : rack (ownRack), channel (ownChannel), proxies (proxiesToBind)
{
    publish();
}

EffectChain::~EffectChain()
{
    clear();
}

ExternalEffect& EffectChain::insert (std::unique_ptr<juce::AudioPluginInstance> plugin, int slotIndex, int effectType)
{
    remove ([slotIndex] (const ExternalEffect& effect) { return effect.getSlotIndex() == slotIndex; });

    fitChannels (*plugin, numChannels);
    plugin->setNonRealtime (nonRealtime);

    const auto place = std::find_if (effects.begin(), effects.end(), [&] (const auto& effect) { return effect->getSlotIndex() > slotIndex; });
    auto hosted = std::make_shared<HostedPlugin> (std::move (plugin));
    auto& effect = **effects.insert (place, std::make_unique<ExternalEffect> (std::move (hosted), rack, slotIndex, effectType, channel));

    if (onInsertion != nullptr)
        onInsertion (effect);

    if (proxies != nullptr)
        proxies->bindProxies (effect);

    publish();
    return effect;
}

void EffectChain::slotAdded (int slotIndex)
{
    renumber ([=] (int index) { return index < slotIndex ? index : index + 1; });
}

void EffectChain::slotRemoved (int slotIndex)
{
    remove ([slotIndex] (const ExternalEffect& effect) { return effect.getSlotIndex() == slotIndex; });
    renumber ([=] (int index) { return index < slotIndex ? index : index - 1; });
    publish();
}

void EffectChain::move (int fromSlot, int toSlot)
{
    renumber ([=] (int index) {
        if (index == fromSlot)
            return toSlot;

        const auto closesGap = index > fromSlot ? 1 : 0;
        const auto makesRoom = index - closesGap >= toSlot ? 1 : 0;
        return index - closesGap + makesRoom;
    });

    std::sort (effects.begin(), effects.end(), [] (const auto& a, const auto& b) { return a->getSlotIndex() < b->getSlotIndex(); });
    publish();
}

void EffectChain::clear()
{
    remove ([] (const ExternalEffect&) { return true; });
    publish();
}

/** Deletes the effects that match, after unbinding their proxies. */
void EffectChain::remove (const std::function<bool (const ExternalEffect&)>& isWanted)
{
    for (auto position = effects.begin(); position != effects.end();)
    {
        if (! isWanted (**position))
        {
            ++position;
            continue;
        }

        // Take the effect out first, so that the callbacks don't find it in the chain.
        const auto effect = std::move (*position);
        position = effects.erase (position);

        if (onRemoval != nullptr)
            onRemoval (*effect);

        if (proxies != nullptr)
            proxies->unbindProxies (*effect);

        effect->hosted->endOfFade = juce::Time::getMillisecondCounter() + longestFadeMs;
        effect->hosted->isLeaving = true;
    }
}

void EffectChain::renumber (const std::function<int (int)>& newIndexOf)
{
    for (const auto& effect : effects)
        effect->setSlotIndex (newIndexOf (effect->getSlotIndex()));

    if (proxies != nullptr && ! effects.empty())
        proxies->announceNames();
}

ExternalEffect* EffectChain::find (const std::function<bool (const ExternalEffect&)>& isWanted) const
{
    const auto found = std::find_if (effects.begin(), effects.end(), [&] (const auto& effect) { return isWanted (*effect); });
    return found != effects.end() ? found->get() : nullptr;
}

ExternalEffect* EffectChain::effectAtSlot (int slotIndex) const
{
    return find ([=] (const ExternalEffect& effect) { return effect.getSlotIndex() == slotIndex; });
}

ExternalEffect* EffectChain::findByType (int effectType) const
{
    return find ([=] (const ExternalEffect& effect) { return effect.effectType == effectType; });
}

void EffectChain::setStereo (bool shouldBeStereo)
{
    if (std::exchange (isStereo, shouldBeStereo) != shouldBeStereo)
        publish();
}

int EffectChain::getLatencySamples() const
{
    return std::accumulate (effects.begin(), effects.end(), 0, [] (int sum, const auto& effect) { return sum + effect->getPlugin().getLatencySamples(); });
}

void EffectChain::setNumChannels (int newNumChannels)
{
    const auto wasPrepared = isPrepared;
    releaseResources();
    numChannels = newNumChannels;
    isStereo = numChannels == 2;

    for (const auto& effect : effects)
        fitChannels (effect->getPlugin(), numChannels);

    if (wasPrepared)
        prepareToPlay (sampleRate, blockSize);
}

void EffectChain::setNonRealtime (bool isNonRealtime)
{
    nonRealtime = isNonRealtime;

    for (const auto& effect : effects)
        effect->getPlugin().setNonRealtime (isNonRealtime);
}

void EffectChain::prepareToPlay (double newSampleRate, int maximumBlockSize)
{
    sampleRate = newSampleRate;
    blockSize = std::max (maximumBlockSize, 1);
    releaseResources();
    isPrepared = true;
    publish();
}

void EffectChain::releaseResources()
{
    // The DAW may already be playing if its wait for this call timed out.
    renderer.withdraw();
    passing.reset (sampleRate);
    published.clear();
    isPrepared = isPlaying = false;

    for (const auto& effect : effects)
        if (std::exchange (effect->hosted->isPrepared, false))
            effect->getPlugin().releaseResources();

    publish();
}

/** New effects are prepared this late so that they start at their values instead of gliding to them. */
void EffectChain::prepareEffects() const
{
    for (const auto& effect : effects)
    {
        if (std::exchange (effect->hosted->isPrepared, true))
            continue;

        auto& plugin = effect->getPlugin();
        plugin.setProcessingPrecision (juce::AudioProcessor::singlePrecision);
        plugin.setRateAndBufferSizeDetails (sampleRate, blockSize);
        plugin.prepareToPlay (sampleRate, blockSize);
        effect->hosted->passing.reset (sampleRate);

        if (isPlaying)
            effect->hosted->passing.setTarget (1.0f);
    }
}

/** Publishes the current effects to the audio thread. */
void EffectChain::publish()
{
    if (isPrepared)
        prepareEffects();

    std::vector<HostedPlugin::Ptr> plugins;

    for (const auto& effect : effects)
        plugins.push_back (effect->hosted);

    // Removed plug-ins fade out at their old positions.
    auto place = plugins.begin();
    stopTimer();

    for (const auto& plugin : published)
    {
        if (const auto found = std::find (plugins.begin(), plugins.end(), plugin); found != plugins.end())
        {
            place = found + 1;
        }
        else if (isPrepared && isPlaying && plugin->endOfFade > juce::Time::getMillisecondCounter())
        {
            place = plugins.insert (place, plugin) + 1;
            startTimer (longestFadeMs);
        }
    }

    published = plugins;
    const auto canRun = isPrepared || effects.empty();
    renderer.set (canRun ? std::make_unique<ChainRenderer> (std::move (plugins), blockSize, isStereo ? 2 : 1) : nullptr);
    sendChangeMessage();
}

void EffectChain::process (juce::AudioBuffer<float>& buffer, juce::AudioPlayHead* playHead) noexcept
{
    const auto present = renderer.read();
    const bool isSuspended = suspended;

    if (! present)
    {
        if (! isSuspended)
            buffer.clear();

        return;
    }

    isPlaying = true;
    passing.setTarget (isSuspended ? 1.0f : 0.0f);

    if (! isSuspended || passing.isMoving())
        present->process (buffer, playHead, passing);
}

}
