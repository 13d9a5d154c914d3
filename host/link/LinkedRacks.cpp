#include "host/link/LinkedRacks.h"

#include "glue/device/GlueAliasTable.h"
#include "glue/rules/racks/ABSideEffect.h"
#include "glue/rules/racks/ScopedTransition.h"
#include "glue/tree/Identifiers.h"
#include "host/processor/VantorMirelAudioProcessor.h"

namespace Vantor::Mirel
{

namespace
{

/** Makes "visibleIdx" select a slot if the rack has any, and none otherwise. */
void normaliseRackVisibleIndex (juce::ValueTree rack)
{
    if (! rack.isValid())
        return;

    const auto numSlots = rack.getNumChildren();
    const int visible = rack[Id::visibleIdx];

    if (numSlots == 0)
        rack.setProperty (Id::visibleIdx, -1, nullptr);
    else if (numSlots == 1 || visible == -1)
        rack.setProperty (Id::visibleIdx, 0, nullptr);
}

juce::ValueTree findDevice (const juce::ValueTree& fxChannel)
{
    return fxChannel.getParent().getParent().getParent();
}

}

LinkedRacks::LinkedRacks (VantorMirelAudioProcessor& owner)
    : processor (owner), ownRules ({}, nullptr, { makeABFactory() })
{
    updateOwnRules();
}

void LinkedRacks::updateOwnRules()
{
    ownRules.setRoot (processor.getRootTree().isValid() ? juce::ValueTree() : processor.getAppTree());
}

void LinkedRacks::link (ChannelReference newChannel, const juce::ValueTree& fxChannel, bool keepsEffects)
{
    const juce::ScopedValueSetter<bool> silence (processor.suppressTreeCallbacks, true);

    processor.effectsChannel.restoreOwn();

    // Copy first: joining two inputs to a pair empties the second one's racks, which may be the active ones.
    const auto heard = processor.effectsChannel.getRack (Rack::monitor).createCopy();

    channel = newChannel;
    writeLinkedChannel (newChannel);

    if (keepsEffects)
        pushHostSettingsToHardware (fxChannel, heard);

    for (const auto rack : { Rack::monitor, Rack::print })
        normaliseRackVisibleIndex (fxChannel.getChildWithName (rackType (rack)));

    copyMonitorRack (fxChannel.getChildWithName (Id::monitorFx));
    follow (fxChannel);
}

void LinkedRacks::follow (const juce::ValueTree& fxChannel)
{
    const juce::ScopedValueSetter<bool> silence (processor.suppressTreeCallbacks, true);
    processor.effectsChannel.restoreOwn();
    alias = getSharedTreeRegistry().registerSharedTree (fxChannel);
    updateAlias();
    needsEffects = true;
}

void LinkedRacks::updateAlias()
{
    const juce::ScopedValueSetter<bool> silence (processor.suppressTreeCallbacks, true);
    processor.effectsChannel.getOwn().setProperty (Id::alias, alias, nullptr);
}

void LinkedRacks::adopt (const juce::ValueTree& monitorRack)
{
    const juce::ScopedValueSetter<bool> silence (processor.suppressTreeCallbacks, true);
    copyMonitorRack (monitorRack);
    needsEffects = true;
}

void LinkedRacks::copyMonitorRack (const juce::ValueTree& monitorRack)
{
    processor.effectsChannel.restoreOwn();
    const auto own = processor.effectsChannel.getOwn().getChildWithName (Id::monitorFx);
    const auto otherVersion = ABSideEffect::getStoredVersion (own).createCopy();
    copyRack (monitorRack, own);

    // Copying "ABStateIsA" can make the A/B rule switch, so the stored version is put back.
    const auto stored = ABSideEffect::getStoredVersion (own);

    if (! otherVersion.isValid())
        own.getParent().removeChild (stored, nullptr);
    else if (! stored.isEquivalentTo (otherVersion))
        ABSideEffect::copySlots (otherVersion, stored);
}

void LinkedRacks::pushHostSettingsToHardware (const juce::ValueTree& fxChannel, const juce::ValueTree& source)
{
    auto target = fxChannel.getChildWithName (Id::monitorFx);
    auto device = findDevice (fxChannel);

    if (! target.isValid() || ! source.isValid())
        return;

    // Suppress the rules during the copy, both here and in the control application.
    const auto wasIgnoring = device[Id::ignoreSideEffects];
    const ScopedTransition transition (fxChannel);
    device.setProperty (Id::ignoreSideEffects, true, nullptr);
    target.removeAllChildren (nullptr);

    for (const auto& slot : source)
        target.appendChild (slot.createCopy(), nullptr);

    // The control application ignores the deletion of a property, so an existing value is written back instead.
    if (wasIgnoring.isVoid())
        device.removeProperty (Id::ignoreSideEffects, nullptr);
    else
        device.setProperty (Id::ignoreSideEffects, wasIgnoring, nullptr);

    for (const auto& property : { Id::inputTrim, Id::outputTrim, Id::preset, Id::bypassed })
        if (source.hasProperty (property))
            target.setProperty (property, source[property], nullptr);
}

void LinkedRacks::unlink()
{
    if (! channel.isChannel())
        return;

    const juce::ScopedValueSetter<bool> silence (processor.suppressTreeCallbacks, true);
    processor.effectsChannel.restoreOwn();
    const auto own = processor.effectsChannel.getOwn();

    // The interface may have no such rack.
    if (const auto heard = processor.effectsChannel.getRack (Rack::monitor); heard.getParent() != own)
        copyMonitorRack (heard);

    alias.clear();
    updateAlias();
    channel = {};
    needsEffects = true;
}

void LinkedRacks::recall (const juce::ValueTree& monitorRack)
{
    const juce::ScopedValueSetter<bool> silence (processor.suppressTreeCallbacks, true);
    processor.effectsChannel.restoreOwn();
    const auto own = processor.effectsChannel.getOwn().getChildWithName (Id::monitorFx);
    const auto isSwitch = monitorRack.isValid() && static_cast<bool> (monitorRack[Id::ABStateIsA]) != static_cast<bool> (own[Id::ABStateIsA]);

    // The DAW's undo can lead back to the stored version, and then the present one takes its place.
    if (auto stored = ABSideEffect::getStoredVersion (own); isSwitch && stored.isValid() && ! channel.isChannel())
    {
        ABSideEffect::copySlots (own, stored);
        stored.setProperty (Id::preset, own[Id::preset], nullptr);
    }

    copyMonitorRack (monitorRack);
    needsEffects = needsEffects || ! channel.isChannel();
}

void LinkedRacks::loadLinkedChannelEffects()
{
    if (! needsEffects)
        return;

    processor.getEffectLoader().loadRacks();
    needsEffects = false; // cleared last, so that a waiting thread always sees the effects as due or loading
    processor.applyRackSettings();
}

void LinkedRacks::writeLinkedChannel (ChannelReference newChannel)
{
    const juce::ScopedValueSetter<bool> writing (isWritingLink, true);
    auto application = processor.getAppTree();
    application.setProperty (Id::linkedFxChannel, newChannel.toLinkValue(), nullptr);
}

}
