#pragma once

#include "glue/sync/Transmitter.h"
#include "glue/tree/PriorityListenerRegistration.h"

#include <memory>
#include <vector>

namespace Vantor
{

/** A rule: hears every change of one node of the device state and of all nodes below it, and writes what follows from it,
    as the interface itself does. The interface runs the same rules, so most of these writes are not sent to it.

    Rules stand still where the nearest "ignoreSideEffects" at or above their own node is true. A rule that overrides
    valueTreePropertyChanged has to ask isSuppressed and mute the transmitter by itself.
*/
class SideEffects : protected juce::ValueTree::Listener
{
public:
    SideEffects (const juce::ValueTree& node, Transmitter* transmitterOrNull);
    ~SideEffects() override;

protected:
    /** A property of the rule's own node changed. What is written here is not sent. */
    virtual void handlePropertyChange (const juce::Identifier&) {}

    /** The rule missed changes while it stood still; now it counts again. */
    virtual void initialise() {}

    void valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property) override;

    /** Whether the rule has to stand still. If so, initialise follows later. */
    bool isSuppressed();

    /** The way in which all rules write. Nobody hears it when the stored value is the same already; without a value, or
        without a node, nothing happens. */
    static void setProperty (juce::ValueTree node, const juce::Identifier& property, const juce::var& value);

    /** The other one of a pair of siblings: pairs begin at even indices. Invalid without "index" or without sibling. */
    static juce::ValueTree getStereoPartner (const juce::ValueTree& node);

    /** For constructors: throws std::logic_error unless the node is as the rule needs it. */
    static void check (bool isExpectedTree, const char* error);

    juce::ValueTree tree;
    Transmitter* const transmitter;

private:
    void handleMuted (const juce::Identifier& property);
    static void resumeSuppressed (const juce::ValueTree& node);

    const PriorityListenerRegistration registration;

    JUCE_DECLARE_NON_COPYABLE (SideEffects)
};

/** The rules of one interface, which live and die together. */
class SideEffectsWithChildren : public SideEffects
{
public:
    using SideEffects::SideEffects;

protected:
    template <typename Rule>
    void add (const juce::ValueTree& node)
    {
        children.push_back (std::make_unique<Rule> (node, transmitter));
    }

private:
    std::vector<std::unique_ptr<SideEffects>> children;
};

}
