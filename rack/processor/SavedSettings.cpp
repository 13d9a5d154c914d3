#include "rack/processor/SavedSettings.h"

#include "kit/state/DictionaryBlob.h"
#include "rack/effects/StateKeys.h"
#include "rack/processor/RackProcessor.h"

#include <algorithm>
#include <utility>

namespace Vantor::Rack
{

namespace
{

bool isSet (const EncodableDictionary& dictionary, const char* key)
{
    const auto* flag = dictionary.getBool (key);
    return flag != nullptr && flag->value;
}

}

SavedSettings::SavedSettings (RackProcessor& rackToDescribe)
    : rack (rackToDescribe)
{
    state.setInt (Key::configVersion, configVersion);
}

void SavedSettings::setSelectedTab (int slotIndex)
{
    selectedTab = std::min (std::max (slotIndex, 0), rack.getNumSlots() - 1);
    state.setInt (Key::selectedTab, selectedTab);
}

//==============================================================================
bool SavedSettings::getABState() const
{
    return isSet (state, Key::abState);
}

void SavedSettings::setABState (bool isB, bool sendToInterface)
{
    setFlag (Key::abState, isB, RackChange::abState, sendToInterface);
}

bool SavedSettings::isPresetDirty() const
{
    return isSet (state, Key::presetDirty);
}

void SavedSettings::setPresetDirty (bool isDirty, bool sendToInterface)
{
    setFlag (Key::presetDirty, isDirty, RackChange::preset, sendToInterface);
}

void SavedSettings::setFlag (const char* key, bool value, RackChange::Topic topic, bool sendToInterface)
{
    if (const auto* stored = state.getBool (key); stored != nullptr && stored->value == value)
        return;

    state.setBool (key, value);

    if (sendToInterface)
    {
        EncodableDictionary change;
        change.setBool (key, value);
        rack.link.sendPartialStateToHardware (change);
    }

    rack.notify (topic, juce::sendNotificationSync);
}

juce::String SavedSettings::getPresetName() const
{
    const auto* name = state.getString (Key::presetName);
    return name != nullptr ? juce::String (name->text) : juce::String();
}

void SavedSettings::setPresetName (const juce::String& name)
{
    if (name.isEmpty() || name == getPresetName())
        return;

    state.setString (Key::presetName, name.toStdString());
    rack.notify (RackChange::preset, juce::sendNotificationSync);
}

void SavedSettings::forgetPreset()
{
    state.remove (Key::presetName);
    state.remove (Key::presetDirty);
    rack.notify (RackChange::preset, juce::sendNotificationSync);
}

std::optional<int> SavedSettings::getChannelIndex() const
{
    const auto* channel = state.getInt (Key::channelIndex);
    return channel != nullptr ? std::optional (channel->value) : std::nullopt;
}

void SavedSettings::setChannelIndex (std::optional<int> channelIndex)
{
    if (channelIndex)
        state.setInt (Key::channelIndex, *channelIndex);
    else
        state.remove (Key::channelIndex);
}

//==============================================================================
void SavedSettings::replaceState (const EncodableDictionary& dictionary, bool keepLink)
{
    auto adopted = dictionary;

    if (const auto channel = getChannelIndex(); keepLink && channel)
        adopted.setInt (Key::channelIndex, *channel);

    for (const auto* key : { Key::effects, Key::proxies, Key::totalDspLoad })
        adopted.remove (key);

    state.entries = std::move (adopted.entries);
}

void SavedSettings::storeParameter (const juce::AudioProcessorParameter& parameter)
{
    const auto& own = rack.rackParameters;

    if (&parameter == &own.inputTrim)
        state.setDouble (Key::inputTrim, own.inputTrim.get());
    else if (&parameter == &own.outputTrim)
        state.setDouble (Key::outputTrim, own.outputTrim.get());
    else if (&parameter == &own.bypass)
        state.setBool (Key::bypass, own.bypass.get());
}

void SavedSettings::storeSettingsInState()
{
    const auto& own = rack.rackParameters;
    storeParameter (own.inputTrim);
    storeParameter (own.outputTrim);
    storeParameter (own.bypass);

    state.setBool (Key::isStereo, rack.isStereo());
    state.setBool (Key::abState, getABState());
    state.setInt (Key::selectedTab, selectedTab);
    state.setBool (Key::presetDirty, isPresetDirty());
}

void SavedSettings::applySettingsFromState (const EncodableDictionary& dictionary)
{
    if (const auto db = findFiniteNumber (dictionary, Key::inputTrim))
        rack.rackParameters.inputTrim = static_cast<float> (*db);

    if (const auto db = findFiniteNumber (dictionary, Key::outputTrim))
        rack.rackParameters.outputTrim = static_cast<float> (*db);

    if (const auto* isBypassed = dictionary.getBool (Key::bypass))
        rack.rackParameters.bypass = isBypassed->value;

    if (const auto* tab = dictionary.getInt (Key::selectedTab))
        setSelectedTab (tab->value);

    if (const auto* isB = dictionary.getBool (Key::abState))
        setABState (isB->value, false);

    if (const auto* name = dictionary.getString (Key::presetName))
        setPresetName (name->text);

    if (const auto* isDirty = dictionary.getBool (Key::presetDirty))
        setPresetDirty (isDirty->value, false);

    if (const auto load = findFiniteNumber (dictionary, Key::totalDspLoad))
    {
        totalDspLoad = *load;
        state.setDouble (Key::totalDspLoad, *load);
    }
}

}
