#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_data_structures/juce_data_structures.h>

#include <limits>
#include <memory>

namespace Vantor::Mirel
{

class ExternalEffect;

/** Gives an effect the values that change in the "parameters" of its slot. Message thread. */
class EffectTreeListener final : private juce::ValueTree::Listener
{
public:
    explicit EffectTreeListener (ExternalEffect& effectToSet) : effect (effectToSet) {}

    /** Leaves the tree that it followed. An invalid one is none. */
    void attach (const juce::ValueTree& newParameters);

    /** Writes a value that the effect has by itself. It isn't given back: the effect may have the next one already. */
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
