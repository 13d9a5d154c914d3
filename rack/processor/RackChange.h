#pragma once

#include <juce_events/juce_events.h>

namespace Vantor::Rack
{

/** Tells the rack's window about one kind of change. RackProcessor owns one for each topic. Message thread. */
class RackChange final : public juce::ChangeBroadcaster
{
public:
    enum Topic
    {
        channelChoices,
        storedChannelLinked,
        unused,
        deviceFlag,
        effectAboutToGo, // an effect leaves the chain; an open editor has to share its ownership
        chain, // the list of effects, or the whole state
        channelFlag,
        abState,
        preset, // its name or its changed mark
        settings,
        numTopics
    };

    RackChange (Topic topicToUse) : topic (topicToUse) {}

    const Topic topic;
};

}
