#pragma once

#include "glue/tree/Identifiers.h"

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** Marks an effect channel while slots are copied into its racks. Otherwise the first slot would count as one that the user has
    added, and end the bypass of its rack.
*/
class ScopedTransition
{
public:
    explicit ScopedTransition (const juce::ValueTree& effectChannel)
        : channel (effectChannel), wasInTransition (channel[Id::inTransition])
    {
        set (true);
    }

    ~ScopedTransition() { set (wasInTransition); }

private:
    void set (bool isInTransition)
    {
        if (channel.isValid())
            channel.setProperty (Id::inTransition, isInTransition, nullptr);
    }

    juce::ValueTree channel;
    const bool wasInTransition;

    JUCE_DECLARE_NON_COPYABLE (ScopedTransition)
};

}
