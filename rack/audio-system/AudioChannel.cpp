#include "rack/audio-system/AudioChannel.h"

#include <iterator>

namespace Vantor::Rack
{

VantorChannelIsAnalogType AudioChannel::getAnalogKind()
{
    const auto kind = readProperty (getProperty<VantorChannelIsAnalogType> (Selector::analogKind));
    return kind.value_or (VantorChannelIsAnalogType::unknown);
}

bool AudioChannel::isLinked()
{
    const auto* configuration = readProperty (getRackConfigurationProperty());
    const auto* flag = configuration != nullptr ? configuration->getBool ("isLinked") : nullptr;
    return flag != nullptr && flag->value;
}

AudioChannel* AudioChannel::getLinkedPartner()
{
    if (! readProperty (getStereoPairLinkProperty()).value_or (false))
        return nullptr;

    const auto channels = device.getChannelsOfFirstGroup();
    const auto partner = index % 2 == 0 && index + 1 < std::ssize (channels) ? index + 1 : index - 1;
    return partner >= 0 && partner < std::ssize (channels) ? channels[static_cast<std::size_t> (partner)] : nullptr;
}

InputSelectionProperty* AudioChannel::getInputSelectionProperty()
{
    return dynamic_cast<InputSelectionProperty*> (getProperty<int> (Selector::inputSelection));
}

}
