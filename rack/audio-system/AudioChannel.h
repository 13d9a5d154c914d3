#pragma once

#include "rack/audio-system/AudioDevice.h"
#include "rack/audio-system/properties/AudioSelectionProperty.h"
#include "rack/audio-system/properties/Selectors.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Vantor::Rack
{

/** What kind of input a channel is. The numbers are the service's. */
enum class VantorChannelIsAnalogType
{
    unknown = 6
};

/** One channel of an interface. The service makes it, and its group owns it. Message thread.

    A property that the service can't create is null: readProperty, writeProperty and listenTo take that as it is.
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

    /** The channel's number in the address of this selector's property. */
    virtual int getElement (std::int32_t /*selector*/) const { return index + 1; }

    /** Whether a rack, in whatever process, is linked to it. */
    bool isLinked();

    /** The other channel of its stereo pair. Null unless it is paired. */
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
