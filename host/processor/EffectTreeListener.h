#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_data_structures/juce_data_structures.h>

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

    /** Goes on with this tree when it stands where the one that it followed was taken out. */
    void follow (const juce::ValueTree& newParameters);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;

    ExternalEffect& effect;
    juce::ValueTree parameters;
    std::unique_ptr<PriorityListenerRegistration> registration;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectTreeListener)
};

}
