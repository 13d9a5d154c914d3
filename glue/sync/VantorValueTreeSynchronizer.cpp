#include "glue/sync/VantorValueTreeSynchronizer.h"

#include "glue/sync/Encoder.h"
#include "glue/sync/Transmitter.h"
#include "glue/tree/Identifiers.h"
#include "glue/tree/Log.h"

#include <atomic>
#include <iostream>
#include <stdexcept>

namespace Vantor
{

using namespace ValueTreeSyncProtocol;

namespace
{

constexpr int synchroniserPriority = 2; // before the rules
std::atomic<bool> instanceExists { false };

}

VantorValueTreeSynchronizer::SoleInstance::SoleInstance()
{
    if (instanceExists.exchange (true))
        throw std::logic_error ("Only 1 VantorValueTreeSynchronizer instance is allowed");
}

VantorValueTreeSynchronizer::SoleInstance::~SoleInstance() { instanceExists = false; }

VantorValueTreeSynchronizer::VantorValueTreeSynchronizer (const juce::ValueTree& firstRoot,
                                                          Transmitter* transmitterOrNull,
                                                          SideEffectFactoryTable factories)
    : DefaultHandler (firstRoot, mapper, transmitterOrNull),
      transmitter (transmitterOrNull),
      sideEffectInstaller ({}, transmitterOrNull, std::move (factories))
{
    setRootTree (firstRoot);
}

void VantorValueTreeSynchronizer::setRootTree (const juce::ValueTree& newRoot)
{
    if (! newRoot.isValid() || newRoot == getRootTree())
        return;

    registration.reset();
    mapper.removeTreeRecursively (getRootTree());
    sideEffectInstaller.setRoot (newRoot);
    mapper.setRootAndGroup (newRoot);
    registration.emplace (static_cast<juce::ValueTree::Listener&> (*this), newRoot, synchroniserPriority);
}

void VantorValueTreeSynchronizer::handleMessage_setEntireTree (juce::ValueTree tree)
{
    std::cout << "VantorValueTreeSynchronizer handleMessage_setEntireTree " << std::endl;
    setRootTree (tree);
}

/** Builds a message only if it would pass, and sends it. */
template <typename BuildMessage>
void VantorValueTreeSynchronizer::send (BuildMessage&& buildMessage) const
{
    if (transmitter == nullptr || ! transmitter->accepts (SendCondition::unlessHeld))
        return;

    try
    {
        transmitter->transmit (buildMessage());
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << std::endl;
    }
}

void VantorValueTreeSynchronizer::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    // If a node of the control application lacks this switch for the rules, it works on this side alone.
    if (property == Id::ignoreSideEffects && mapper.findKeyForProperty (tree, property) == nullptr)
        return;

    const auto descriptor = Descriptor::forProperty (tree, property);

    if (tree.hasProperty (property))
    {
        send ([&] {
            if (const auto index = mapper.confirmedIndex (tree, property))
                return Encoder::createMessage_setProperty (*index, descriptor);

            return Encoder::createMessage_setProperty (mapper.keyForProperty (tree, property), descriptor);
        });
    }
    else
    {
        send ([&] { return Encoder::createMessage_deleteItem (mapper.keyForProperty (tree, property), descriptor); });
        mapper.removeKeyForProperty (tree, property);
    }

    if (property == Id::logLevel || property == Id::logMethod)
        Log::applyLoggingSettings (tree.getParent());
}

void VantorValueTreeSynchronizer::valueTreeChildAdded (juce::ValueTree&, juce::ValueTree& child)
{
    mapper.addSubtree (child);
    send ([&] { return Encoder::createMessage_setTree (mapper.keyForTree (child), child); });
}

void VantorValueTreeSynchronizer::valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree& child, int)
{
    send ([&] { return Encoder::createMessage_deleteItem (mapper.keyForTree (child), Descriptor::forTree (child)); });
    mapper.removeTreeRecursively (child);
}

void VantorValueTreeSynchronizer::valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex)
{
    const auto descriptor = Descriptor::forTree (parent);
    send ([&] { return Encoder::createMessage_moveChild (mapper.keyForTree (parent), oldIndex, newIndex, descriptor); });
}

}
