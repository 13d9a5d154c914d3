#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_data_structures/juce_data_structures.h>

#include <limits>
#include <memory>

namespace Vantor::Mirel
{

class ExternalEffect;

/** Forwards changes in a slot's "parameters" node to its effect. Message thread. */
class EffectTreeListener final : private juce::ValueTree::Listener
{
public:
    explicit EffectTreeListener (ExternalEffect& effectToSet) : effect (effectToSet) {}

    /** Listens to this node instead of the previous one; an invalid node stops listening. */
    void attach (const juce::ValueTree& newParameters);

    /** Writes a value that came from the effect. It is not echoed back, since the effect may already have a newer one. */
    void write (juce::ValueTree parameter, float value);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;

    ExternalEffect& effect;
    juce::ValueTree parameters;
    std::unique_ptr<PriorityListenerRegistration> registration;
    float writtenValue = std::numeric_limits<float>::quiet_NaN(); // while it is being written

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectTreeListener)
};

}
