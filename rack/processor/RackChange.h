#pragma once

#include <juce_events/juce_events.h>

namespace Vantor::Rack
{

/** Tells the rack's window of one kind of change. */
class RackChange final : public juce::ChangeBroadcaster
{
public:
    enum Topic
    {
        channelChoices,
        storedChannelLinked,
        unused,
        deviceFlag,
        effectAboutToGo, // an editor that outlives this has to share the ownership of its effect
        chain, // or the whole state
        channelFlag,
        abState,
        preset, // its name, or whether it is dirty
        settings,
        numTopics
    };

    RackChange (Topic topicToUse) : topic (topicToUse) {}

    const Topic topic;
};

}
