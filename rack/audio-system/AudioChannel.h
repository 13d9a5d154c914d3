#pragma once

#include "rack/audio-system/AudioDevice.h"
#include "rack/audio-system/properties/AudioSelectionProperty.h"
#include "rack/audio-system/properties/Selectors.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Vantor::Rack
{

/** The kind of a channel, as the service numbers it. */
enum class VantorChannelIsAnalogType
{
    unknown = 6 // the interface doesn't report a kind
};

/** One channel of an interface. The service creates it, and its AudioChannelGroup owns it. Message thread.

    The functions that return a property return null if the service can't create it. readProperty, writeProperty and
    listenTo accept null.
*/
class AudioChannel
{
public:
    AudioChannel (bool isInputChannel, int indexInGroup, AudioDevice& owner)
        : isInput (isInputChannel), index (indexInGroup), device (owner)
    {
    }

    virtual ~AudioChannel() = default;

    const bool isInput;
    const int index;
    AudioDevice& device;

    virtual VantorChannelIsAnalogType getAnalogKind();

    /** Returns the element in the address of the property with this selector: the channel's number, counted from 1. */
    virtual int getElement (std::int32_t /*selector*/) const { return index + 1; }

    /** Whether a rack is linked to this channel, in this process or another. */
    bool isLinked();

    /** Returns the other channel of the stereo pair, or null if this channel isn't in one. */
    AudioChannel* getLinkedPartner();

    //==============================================================================
    template <typename Value>
    AudioProperty<Value>* getProperty (std::int32_t selector)
    {
        const auto scope = isInput ? PropertyAddress::inputScope : PropertyAddress::outputScope;
        return device.findProperty<Value> ({ .selector = selector, .element = getElement (selector), .scope = scope });
    }

    auto* getBoolProperty (std::int32_t selector) { return getProperty<bool> (selector); }
    auto* getDoubleProperty (std::int32_t selector) { return getProperty<double> (selector); }
    auto* getDictionaryProperty (std::int32_t selector) { return getProperty<std::unique_ptr<Encodable>> (selector); }

    auto* getChannelNameProperty() { return getProperty<std::string> (Selector::channelName); }
    auto* getRackConfigurationProperty() { return getDictionaryProperty (Selector::rackConfiguration); }
    auto* getPartialRackStateProperty() { return getDictionaryProperty (Selector::partialRackState); }
    auto* getEffectUpdateProperty() { return getDictionaryProperty (Selector::effectUpdate); }
    auto* getRackBypassProperty() { return getBoolProperty (Selector::rackBypass); }
    auto* getChannelFlagProperty() { return getBoolProperty (Selector::channelFlag); }
    auto* getEffectsAvailableProperty() { return getBoolProperty (Selector::effectsAvailable); }

    auto* getMixerFaderLevelProperty() { return getDoubleProperty (Selector::mixerFaderLevel); }
    auto* getMixerPanProperty() { return getDoubleProperty (Selector::mixerPan); }
    auto* getMixerMuteProperty() { return getBoolProperty (Selector::mixerMute); }
    auto* getMixerSoloProperty() { return getBoolProperty (Selector::mixerSolo); }
    auto* getMixerVisibleProperty() { return getBoolProperty (Selector::mixerVisible); }
    auto* getStereoPairLinkProperty() { return getBoolProperty (Selector::stereoPairLink); }

    auto* getInputGainProperty() { return getDoubleProperty (Selector::inputGain); }
    auto* getPhantomPowerProperty() { return getBoolProperty (Selector::phantomPower); }
    InputSelectionProperty* getInputSelectionProperty();
};

}
