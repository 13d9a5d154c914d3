#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_data_structures/juce_data_structures.h>

#include <functional>
#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** Calls a view back when a node of the device state or anything below it has changed, after the rules have run. It may
    also call when nothing has changed. Declare it last. Message thread.
*/
class TreeWatch final : private juce::ValueTree::Listener,
                        private juce::AsyncUpdater
{
public:
    struct Interest
    {
        std::vector<juce::Identifier> properties;
        bool children = false; // also report children that are added, removed or moved
    };

    TreeWatch (Interest, std::function<void()> onChange);

    /** Watches another node, which may be invalid. The caller reads the node's current values itself. */
    void attachTo (const juce::ValueTree&);

    const juce::ValueTree& getNode() const noexcept { return node; }

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree&, juce::ValueTree&) override { childrenChanged(); }
    void valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree&, int) override { childrenChanged(); }
    void valueTreeChildOrderChanged (juce::ValueTree&, int, int) override { childrenChanged(); }
    void childrenChanged() const;
    void handleAsyncUpdate() override { onChange(); }

    const Interest interest;
    const std::function<void()> onChange;
    juce::ValueTree node;
    std::optional<PriorityListenerRegistration> registration;

    JUCE_DECLARE_NON_COPYABLE (TreeWatch)
};

}
