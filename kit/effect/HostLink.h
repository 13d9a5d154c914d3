#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_events/juce_events.h>

#include <atomic>
#include <functional>
#include <memory>

namespace Vantor
{

/** Leads an effect to the host instance in whose rack it runs: a node of the shared tree that tells whether the
    instance's effects may work. Message thread, unless said otherwise.
*/
class HostLink final : private juce::ValueTree::Listener, private juce::AsyncUpdater
{
public:
    HostLink() = default;
    ~HostLink() override;

    /** The command with which the host tells an effect where it runs: in which instance, and in which of its racks. */
    static juce::MemoryBlock makeCommand (const juce::String& instanceName, bool isPrintRack);

    /** Any thread: takes that command. False for other data. */
    bool read (const void* data, std::size_t size);

    /** Any thread. */
    bool isEstablished() const noexcept { return established; }

    /** Any thread: whether the effect stands in the rack that runs on the interface. */
    bool isPrintInstance() const noexcept { return inPrintRack; }

    /** Looks for the instance's node in this tree from now on, and once more now. */
    void setRoot (const juce::ValueTree& newRoot);

    /** Invalid while there is none. */
    const juce::ValueTree& getInstanceNode() const noexcept { return instanceNode; }

    bool isInstanceEnabled() const;

    /** The host has enabled or disabled the effect. Belongs to the open window. */
    std::function<void (bool isEnabled)> onEnablementChange;

    /** The host wants the effect to forget its preset's name. */
    std::function<void()> onReset;

private:
    void handleAsyncUpdate() override;
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;

    juce::ValueTree findInstanceNode() const;

    juce::CriticalSection nameLock;
    juce::String instanceName;
    std::atomic<bool> established { false }, inPrintRack { false };

    juce::ValueTree root, instanceNode;
    std::unique_ptr<PriorityListenerRegistration> registration;

    JUCE_DECLARE_NON_COPYABLE (HostLink)
};

}
