#include "host/processor/EffectChain.h"

#include "host/processor/ParameterProxies.h"
#include "host/processor/TrimProcessor.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

namespace
{

using Graph = juce::AudioProcessorGraph;
using EndNode = Graph::AudioGraphIOProcessor;

// Each change of the graph is made known by the last one of its kind, in rebuild.
constexpr auto later = Graph::UpdateKind::async;

/** Plug-ins that can't have this many channels keep what they have. */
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
    setNumChannels (2);
}

EffectChain::~EffectChain()
{
    clear();
}

ExternalEffect& EffectChain::insert (std::unique_ptr<juce::AudioPluginInstance> plugin, int slotIndex, int effectType)
{
    take ([slotIndex] (const ExternalEffect& effect) { return effect.getSlotIndex() == slotIndex; });

    fitChannels (*plugin, graph.getTotalNumInputChannels());
    plugin->setNonRealtime (nonRealtime);

    const auto place = std::find_if (effects.begin(), effects.end(), [&] (const auto& effect) { return effect->getSlotIndex() > slotIndex; });
    const auto node = graph.addNode (std::move (plugin), {}, later);
    auto& effect = **effects.insert (place, std::make_unique<ExternalEffect> (node, rack, slotIndex, effectType, channel));

    if (onInsertion != nullptr)
        onInsertion (effect);

    if (proxies != nullptr)
        proxies->bind (effect);

    rebuild();
    return effect;
}

void EffectChain::slotAdded (int slotIndex)
{
    renumber ([=] (int index) { return index < slotIndex ? index : index + 1; });
}

void EffectChain::slotRemoved (int slotIndex)
{
    take ([slotIndex] (const ExternalEffect& effect) { return effect.getSlotIndex() == slotIndex; });
    renumber ([=] (int index) { return index < slotIndex ? index : index - 1; });
    rebuild();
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
    rebuild();
}

void EffectChain::clear()
{
    take ([] (const ExternalEffect&) { return true; });
    rebuild();
}

/** Deletes the effects that are asked for. The proxies let go of them first. */
void EffectChain::take (const std::function<bool (const ExternalEffect&)>& isWanted)
{
    for (auto position = effects.begin(); position != effects.end();)
    {
        if (! isWanted (**position))
        {
            ++position;
            continue;
        }

        // Whoever is told must not find it any more.
        const auto effect = std::move (*position);
        position = effects.erase (position);

        if (onRemoval != nullptr)
            onRemoval (*effect);

        if (proxies != nullptr)
            proxies->release (*effect);

        graph.removeNode (effect->node.get(), later);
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
        rebuild();
}

void EffectChain::updateLatency()
{
    graph.removeIllegalConnections(); // looks at the effects anew
}

void EffectChain::setNumChannels (int numChannels)
{
    graph.releaseResources();

    for (const auto& end : { input, output })
        if (end != nullptr)
            graph.removeNode (end.get(), later);

    graph.setPlayConfigDetails (numChannels, numChannels, graph.getSampleRate(), graph.getBlockSize());
    input = graph.addNode (std::make_unique<EndNode> (EndNode::audioInputNode), {}, later);
    output = graph.addNode (std::make_unique<EndNode> (EndNode::audioOutputNode), {}, later);
    isStereo = numChannels == 2;

    for (const auto& effect : effects)
        fitChannels (effect->getPlugin(), numChannels);

    rebuild();

    if (graph.getSampleRate() > 0.0)
        graph.prepareToPlay (graph.getSampleRate(), graph.getBlockSize());
}

void EffectChain::setNonRealtime (bool isNonRealtime)
{
    // The graph itself would then block the audio thread until the message thread has prepared it.
    nonRealtime = isNonRealtime;

    for (const auto& effect : effects)
        effect->getPlugin().setNonRealtime (isNonRealtime);
}

void EffectChain::process (juce::AudioBuffer<float>& buffer, juce::MidiBuffer& midi, juce::AudioPlayHead* playHead)
{
    if (suspended || passesAll)
        return;

    graph.setPlayHead (playHead);
    graph.processBlock (buffer, midi);
}

void EffectChain::rebuild()
{
    for (const auto& connection : graph.getConnections())
        graph.removeConnection (connection, later);

    for (const auto& trim : std::exchange (trims, {}))
        graph.removeNode (trim.get(), later);

    if (effects.empty())
    {
        for (int i = 0; i < (isStereo ? 2 : 1); ++i)
            connect (*input, i, *output, i);
    }
    else
    {
        const auto* last = input.get();

        for (const auto& effect : effects)
        {
            connect (*last, *effect->node);
            last = effect->node.get();
        }

        connect (*last, *output);
    }

    graph.removeIllegalConnections();
    passesAll = effects.empty() && (isStereo || graph.getTotalNumInputChannels() == 1);
}

void EffectChain::connect (const Node& source, const Node& destination)
{
    const auto numOutputs = source.getProcessor()->getTotalNumOutputChannels();
    const auto numInputs = destination.getProcessor()->getTotalNumInputChannels();

    if (numOutputs >= 2 && numInputs == 1)
    {
        const auto trim = graph.addNode (std::make_unique<TrimProcessor> ("StereoToMono Trim", -3.0f), {}, later);
        trims.push_back (trim);
        connect (source, *trim);
        connect (*trim, 0, destination, 0);
        connect (*trim, 1, destination, 0);
        return;
    }

    for (int i = 0; i < std::min (numInputs, 2); ++i)
        connect (source, std::min (i, numOutputs - 1), destination, i);
}

void EffectChain::connect (const Node& source, int sourceChannel, const Node& destination, int destinationChannel)
{
    graph.addConnection ({ { source.nodeID, sourceChannel }, { destination.nodeID, destinationChannel } }, later);
}

}
