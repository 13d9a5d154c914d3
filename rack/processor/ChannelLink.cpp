#include "rack/processor/ChannelLink.h"

#include "rack/effects/StateKeys.h"
#include "rack/processor/RackLog.h"
#include "rack/processor/RackProcessor.h"

#include <algorithm>
#include <cmath>
#include <iostream>
#include <iterator>

namespace Vantor::Rack
{

namespace
{

constexpr int timerIntervalMs = 20;

void takeValue (juce::AudioParameterBool& parameter, bool isOn)
{
    parameter = isOn;
}

void takeValue (juce::AudioParameterFloat& parameter, double value)
{
    if (std::isfinite (value))
        parameter = static_cast<float> (value);
}

void sendValue (const juce::AudioParameterBool& parameter, AudioProperty<bool>* property)
{
    writeProperty (property, parameter.get());
}

void sendValue (const juce::AudioParameterFloat& parameter, AudioProperty<double>* property)
{
    // A control can have a wider range than its parameter. The parameter is then at the end of its range, and must not
    // pull the control back.
    const auto held = static_cast<float> (readProperty (property).value_or (0.0));
    const auto nearest = parameter.range.getRange().clipValue (held);

    if (held == nearest || parameter.get() != nearest)
        writeProperty (property, parameter.get());
}

}

ChannelLink::ChannelLink (RackProcessor& rackToLink, const RackParts& parts)
    : rack (rackToLink), audioSystem (parts.audioSystem), programs (parts.dspPrograms, parts.versionCode)
{
}

void ChannelLink::start()
{
    if (audioSystem != nullptr)
        audioSystem->addListener (this);
}

void ChannelLink::stop()
{
    deviceHandler.stopListeningToAll();
    setConnectedChannel (false, ChannelChoice::none);

    if (audioSystem != nullptr)
        audioSystem->removeListener (this);
}

//==============================================================================
void ChannelLink::devicesAdded (const Devices&, const Devices& all)
{
    devicesChanged (all);
    connectToStoredChannel();
}

void ChannelLink::devicesRemoved (const Devices& removed, const Devices& all)
{
    // The state keeps the channel's index, so that the rack is linked again when the interface returns.
    if (connectedChannel != nullptr && std::count (removed.begin(), removed.end(), &connectedChannel->device) > 0)
        forgetChannel();

    devicesChanged (all);
}

void ChannelLink::devicesChanged (const Devices& all)
{
    writeLog ("Devices:\n");

    for (int number = 0; auto* device : all)
        if (const auto name = readProperty (device->getNameProperty()))
            writeLog ("[" + juce::String (number++) + "] " + *name + "\n");

    devices = all;
    followDevice();
    rebuildChannelChoices();
}

void ChannelLink::followDevice()
{
    deviceHandler.stopListeningToAll();

    if (! hasDevices())
        return;

    auto* flag = getDevice()->findProperty<bool> ({ .selector = Selector::deviceFlag });
    deviceFlag = readProperty (flag).value_or (false);

    deviceHandler.listenTo (flag, [this, flag] {
        deviceFlag = flag->getValue();
        rack.notify (RackChange::deviceFlag, juce::sendNotificationAsync);
    });

    for (auto* channel : getDevice()->getChannelsOfFirstGroup())
    {
        if (auto* configuration = channel->getRackConfigurationProperty(); isAvailable (configuration))
            deviceHandler.listenTo (configuration, [this, channel] { onDspConfigChanged (*channel); });

        if (auto* channelFlag = channel->getChannelFlagProperty(); isAvailable (channelFlag))
            deviceHandler.listenTo (channelFlag, [this] { rack.notify (RackChange::channelFlag, juce::sendNotificationAsync); });
    }
}

void ChannelLink::rebuildChannelChoices()
{
    channelChoices = listChannelChoices (getDevice(), rack.isStereo());
    rack.notify (RackChange::channelChoices, juce::sendNotificationSync);
}

//==============================================================================
std::optional<int> ChannelLink::getConnectedChannelIndex() const
{
    if (connectedChannel == nullptr || &connectedChannel->device != getDevice())
        return {};

    return connectedChannel->index;
}

void ChannelLink::chooseChannel (int channelIndex)
{
    setConnectedChannel (channelIndex != ChannelChoice::none, channelIndex);
    rack.markProjectChanged();
}

void ChannelLink::connectToStoredChannel()
{
    if (const auto stored = rack.settings.getChannelIndex(); stored && hasDevices())
    {
        setConnectedChannel (true, *stored);
        rack.notify (RackChange::storedChannelLinked, juce::sendNotificationAsync);
    }
}

void ChannelLink::setConnectedChannel (bool shouldLink, int channelIndex)
{
    writeLog ("setConnectedChannel(" + juce::String (shouldLink ? 1 : 0) + "," + juce::String (channelIndex) + ")\n");

    if (shouldLink)
        link (channelIndex);
    else
        unlink();
}

void ChannelLink::link (int channelIndex)
{
    if (! hasDevices())
        return;

    programs.uploadDspPrograms (*getDevice());

    if (connectedChannel != nullptr)
    {
        if (connectedChannel->index == channelIndex)
            return;

        setConnectedChannel (false, ChannelChoice::none);
    }

    const auto channels = getDevice()->getChannelsOfFirstGroup();

    if (channelIndex < 0 || channelIndex >= std::ssize (channels))
        return writeLog ("setConnectedChannel error, device only has " + juce::String (channels.size()) + " channels.\n");

    auto& channel = *channels[static_cast<size_t> (channelIndex)];
    auto* partner = rack.isStereo() ? channel.getLinkedPartner() : nullptr;

    if (! rack.isHostedInKestrel() && (channel.isLinked() || (partner != nullptr && partner->isLinked())))
        return setConnectedChannel (false, ChannelChoice::none);

    rack.deliverChanges(); // otherwise changes from before the link would move the channel's controls
    connectedChannel = &channel;
    writeProperty (channel.getMixerVisibleProperty(), true);
    rack.settings.setChannelIndex (channelIndex);

    if (rack.isHostedInKestrel())
    {
        restoreFromChannel();
    }
    else
    {
        DBG (rack.makeState()->toString (0));
        pushDspConfigToHardware();
    }

    followChannel();
    writeProperty (channel.getRackBypassProperty(), rack.rackParameters.bypass.get());
    startTimer (timerIntervalMs);
    rack.settings.storeSettingsInState();
}

void ChannelLink::unlink()
{
    rack.settings.setChannelIndex ({});

    // A configuration without a channel index tells the interface that the channel is free.
    if (! rack.isHostedInKestrel())
        pushDspConfigToHardware();

    forgetChannel();
    rack.settings.storeSettingsInState();
}

void ChannelLink::forgetChannel()
{
    channelHandler.stopListeningToAll();
    connectedChannel = nullptr;
    stopTimer();
}

//==============================================================================
/** Calls the function for each parameter of the rack that mirrors a property of the channel, with both of them. */
template <typename Function>
void ChannelLink::forEachMirroredControl (Function&& function)
{
    const auto& own = rack.rackParameters;
    function (own.bypass, connectedChannel->getRackBypassProperty());
    function (own.inputGain, connectedChannel->getInputGainProperty());
    function (own.mixerFader, connectedChannel->getMixerFaderLevelProperty());
    function (own.mixerPan, connectedChannel->getMixerPanProperty());
    function (own.mixerMute, connectedChannel->getMixerMuteProperty());
    function (own.mixerSolo, connectedChannel->getMixerSoloProperty());
}

void ChannelLink::followChannel()
{
    channelHandler.listenTo (connectedChannel->getPartialRackStateProperty(), [this] { processDSPChangesFromHardware(); });

    forEachMirroredControl ([this] (auto& parameter, auto* property) {
        channelHandler.listenTo (property, [this, &parameter, property] {
            takeValue (parameter, property->getValue());
            rack.deliverChanges(); // sends the value back at once: later it could replace a newer one
        });
    });
}

void ChannelLink::processDSPChangesFromHardware()
{
    auto* property = connectedChannel->getPartialRackStateProperty();

    if (property->currentValue() == nullptr)
        return;

    std::cout << "processDSPChangesFromHardware\n";

    if (const auto* changes = readProperty (property))
        rack.applyPartialState (EncodableDictionary (*changes));
}

void ChannelLink::onDspConfigChanged (AudioChannel& channel)
{
    rebuildChannelChoices();

    if (&channel != connectedChannel)
        return;

    std::cout << "DSPConfig change on channel" << channel.index << " :\n";
    restoreFromChannel();
}

void ChannelLink::restoreFromChannel()
{
    auto* property = connectedChannel->getRackConfigurationProperty();

    if (const auto* configuration = readProperty (property))
    {
        rack.restoreStateFromDict (EncodableDictionary (*configuration), true); // a copy: the restore writes the property
        rack.notify (RackChange::chain, juce::sendNotificationSync);
    }
    else if (isAvailable (property))
    {
        std::cout << "No Dict???\n";
    }
}

//==============================================================================
void ChannelLink::pushDspConfigToHardware()
{
    if (connectedChannel == nullptr)
        return;

    rack.settings.storeSettingsInState();

    auto configuration = rack.makeState();
    configuration->setInt (Key::configVersion, SavedSettings::configVersion);
    configuration->remove (Key::proxies);

    {
        const juce::ScopedLock lock (rack.getPreparationLock());
        const auto& entries = configuration->getArray (Key::effects)->elements;

        for (size_t i = 0; i < entries.size(); ++i)
            rack.getSlots()[i]->addDspCoefficients (static_cast<EncodableDictionary&> (*entries[i]), true);
    }

    writeProperty (connectedChannel->getRackConfigurationProperty(), std::move (configuration));
}

void ChannelLink::sendPartialStateToHardware (const EncodableDictionary& changes)
{
    if (connectedChannel == nullptr)
        return;

    writeProperty (connectedChannel->getPartialRackStateProperty(), changes.clone());

    if (auto* configuration = connectedChannel->getRackConfigurationProperty(); isAvailable (configuration))
        configuration->invalidate();
}

void ChannelLink::sendParameterToHardware (const juce::AudioProcessorParameter& changed)
{
    if (connectedChannel == nullptr)
        return;

    const auto& own = rack.rackParameters;

    forEachMirroredControl ([&] (const auto& parameter, auto* property) {
        const juce::AudioProcessorParameter* mirrored = &parameter;

        if (mirrored == &changed || mirrored == &own.bypass)
            sendValue (parameter, property);
    });

    EncodableDictionary changes;

    if (&changed == &own.inputTrim)
        changes.setDouble (Key::inputTrim, own.inputTrim.get());
    else if (&changed == &own.outputTrim)
        changes.setDouble (Key::outputTrim, own.outputTrim.get());

    sendPartialStateToHardware (changes);
}

void ChannelLink::timerCallback()
{
    auto updates = std::make_unique<EncodableArray>();
    auto hasMoved = false;

    for (const juce::ScopedLock lock (rack.getPreparationLock()); const auto& effect : rack.getSlots())
    {
        auto update = effect->getDspUpdate (timerIntervalMs);
        hasMoved |= update.hasMoved;
        updates->elements.push_back (std::move (update.dictionary));
    }

    auto* property = connectedChannel->getEffectUpdateProperty();

    if (hasMoved && property != nullptr && property->currentValue() != nullptr)
    {
        auto dictionary = std::make_unique<EncodableDictionary>();
        dictionary->set (Key::effects, std::move (updates));
        property->setValue (std::move (dictionary));
    }
}

}
