#pragma once

#include "glue/rules/FactoryTable.h"

#include <memory>
#include <vector>

namespace Vantor
{

/** Creates the rules for each node of the shared device state, and destroys them when the node is removed.

    A rule whose constructor throws, because a device has an unexpected structure, is logged and skipped. Message thread.
*/
class SideEffectInstaller : private juce::ValueTree::Listener
{
public:
    SideEffectInstaller (const juce::ValueTree& root, Transmitter* transmitterOrNull, SideEffectFactoryTable factories);
    ~SideEffectInstaller() override;

    /** Moves to another tree. Nothing happens when it is the same one. */
    void setRoot (const juce::ValueTree&);

private:
    struct InstalledRule
    {
        juce::ValueTree node;
        std::unique_ptr<SideEffects> rule;
    };

    void install (const juce::ValueTree& node);
    void uninstall (const juce::ValueTree& node);

    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;

    const SideEffectFactoryTable factories;
    Transmitter* const transmitter;
    juce::ValueTree root;
    std::vector<InstalledRule> registry; // in the order in which the rules were made

    JUCE_DECLARE_NON_COPYABLE (SideEffectInstaller)
};

}
