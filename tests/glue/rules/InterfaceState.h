#pragma once

#include "glue/sync/VantorValueTreeSynchronizer.h"
#include "tests/glue/support/DeviceTrees.h"
#include "tests/glue/support/RecordingTransmitter.h"

namespace Vantor::Test
{

/** The device state of one interface under its rules. Properties are named as in "hwin/hwin0.group", from the device on, or
    from the root on with a slash in front.
*/
class InterfaceState
{
public:
    explicit InterfaceState (int model)
        : root (makeDeviceState ({ model })), synchroniser (root, &transmitter)
    {
    }

    juce::ValueTree find (const juce::String& path) const
    {
        auto node = path.startsWithChar ('/') ? root : root.getChildWithName ("dev").getChild (0);

        for (const auto& type : juce::StringArray::fromTokens (path, "/", {}))
            if (type.isNotEmpty())
                node = node.getChildWithName (type);

        return node;
    }

    void set (const juce::String& name, const juce::var& value) const
    {
        auto node = find (name.upToLastOccurrenceOf (".", false, false));
        node.setProperty (name.fromLastOccurrenceOf (".", false, false), value, nullptr);
    }

    juce::var get (const juce::String& name) const
    {
        return find (name.upToLastOccurrenceOf (".", false, false))[name.fromLastOccurrenceOf (".", false, false)];
    }

    juce::ValueTree root;
    RecordingTransmitter transmitter;
    VantorValueTreeSynchronizer synchroniser;
};

}
