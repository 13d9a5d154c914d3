#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_data_structures/juce_data_structures.h>
#include <juce_events/juce_events.h>

#include <functional>
#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** Tells when a rack no longer is the preset that it names, and when somebody else gives it another name. Declare it
    last. Message thread.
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
    std::vector<juce::ValueTree> unsetParameters; // their effects fill them in when they are loaded
    bool isWriting = false;
    std::optional<PriorityListenerRegistration> registration;

    JUCE_DECLARE_NON_COPYABLE (RackChangeWatch)
};

}
