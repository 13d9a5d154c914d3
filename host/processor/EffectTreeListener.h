#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

class ExternalEffect;

/** Gives an effect the values that change in the "parameters" of its slot. Message thread. */
class EffectTreeListener final : private juce::ValueTree::Listener
{
public:
    explicit EffectTreeListener (ExternalEffect&);
    ~EffectTreeListener() override;

    /** An invalid tree is followed by nobody. */
    void attach (const juce::ValueTree& parameters);

    const juce::ValueTree& getTree() const noexcept { return parameters; }

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;

    ExternalEffect& effect;
    juce::ValueTree parameters;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectTreeListener)
};

}
