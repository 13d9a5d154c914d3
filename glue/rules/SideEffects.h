#pragma once

#include "glue/sync/Transmitter.h"
#include "glue/tree/PriorityListenerRegistration.h"

#include <memory>
#include <vector>

namespace Vantor
{

/** Base class of the rules. A rule listens to one node of the device state and everything below it, and writes the
    dependent values as the interface does. The interface runs the same rules, so most of these writes are not sent.

    A rule is suppressed while the nearest "ignoreSideEffects" at or above its node is true. One that overrides
    valueTreePropertyChanged must check isSuppressed and mute the transmitter itself.
*/
class SideEffects : protected juce::ValueTree::Listener
{
public:
    SideEffects (const juce::ValueTree& node, Transmitter* transmitterOrNull);
    ~SideEffects() override;

protected:
    /** Called when a property of the rule's own node has changed. Writes made here are not sent. */
    virtual void handlePropertyChange (const juce::Identifier&) {}

    /** Called when suppression ends, so that the rule can catch up with the changes it missed. */
    virtual void initialise() {}

    void valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property) override;

    /** Whether the rule is suppressed. If so, initialise is called when that ends. */
    bool isSuppressed();

    /** All rules write through this. It does nothing for an unchanged value, a void value or an invalid node, nor for a
        write that is the answer to 200 others.
    */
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

/** Owns the rules of one interface, which are created and destroyed together. */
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
