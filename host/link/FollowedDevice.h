#pragma once

#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

/** The interface that an instance follows. Belongs to the VMRLStateMachine. Message thread. */
class FollowedDevice
{
public:
    enum class Type
    {
        none,
        real, // a connected interface that instances can link to
        fake, // a copy of an unplugged interface, so that windows can still show it
        unsupported // a model that VantorMirel can't link to; its tree is invalid
    };

    FollowedDevice() = default;

    /** Chooses the type from the interface's model. */
    static FollowedDevice makeDevice (const juce::ValueTree& device);

    /** Returns the fake that replaces this device when the interface is unplugged. */
    FollowedDevice makeFake() const;

    Type getType() const noexcept { return type; }
    bool isReal() const noexcept { return type == Type::real; }
    const juce::ValueTree& getDeviceTree() const noexcept { return tree; }

    /** Returns the node that holds the inputs. */
    juce::ValueTree getHwinTree() const;

    /** Returns the effects channel of an input, or an invalid tree when there is no such input. */
    juce::ValueTree getFxChannelTree (int inputIndex) const;

    /** An input without the property "isAvailable" counts as available. */
    bool isChannelAvailable (ChannelReference) const;

    /** Returns the mixer channel that the instance with this number serves inside the control application. */
    ChannelReference findServedChannel (int instanceNumber) const;

private:
    FollowedDevice (Type deviceType, juce::ValueTree deviceTree) : type (deviceType), tree (std::move (deviceTree)) {}

    static FollowedDevice copyAsFake (const juce::ValueTree& device);

    Type type = Type::none;
    juce::ValueTree tree;
};

}
