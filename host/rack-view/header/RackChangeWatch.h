#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_data_structures/juce_data_structures.h>
#include <juce_events/juce_events.h>

#include <functional>
#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** Reports when a rack is modified, so that it no longer equals its preset, and when it is given another preset's name.
    Declare it last. Message thread.
*/
class RackChangeWatch final : private juce::ValueTree::Listener,
                              private juce::AsyncUpdater
{
public:
    RackChangeWatch (std::function<void()> onModification, std::function<void()> onNewName);

    void attachTo (const juce::ValueTree& newRack);
    const juce::ValueTree& getRack() const noexcept { return rack; }

    /** Runs the function without reporting the changes that it makes to the rack. */
    void writeUnheard (const std::function<void (juce::ValueTree& rack)>&);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree&, juce::ValueTree&) override { modified(); }
    void valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree&, int) override { modified(); }
    void valueTreeChildOrderChanged (juce::ValueTree&, int, int) override { modified(); }
    void handleAsyncUpdate() override { findUnsetParameters(); }

    void modified() const;
    void findUnsetParameters();

    const std::function<void()> onModification, onNewName;
    juce::ValueTree rack;
    std::vector<juce::ValueTree> unsetParameters; // an effect sets them when it is loaded, which is no modification
    bool isWriting = false;
    std::optional<PriorityListenerRegistration> registration;

    JUCE_DECLARE_NON_COPYABLE (RackChangeWatch)
};

}
