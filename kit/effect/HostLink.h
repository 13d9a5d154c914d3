#pragma once

#include "glue/tree/PriorityListenerRegistration.h"

#include <juce_events/juce_events.h>

#include <atomic>
#include <functional>
#include <memory>

namespace Vantor
{

/** Connects an effect to the VantorMirel instance in whose rack it runs. That instance's node in the shared tree says
    whether its effects are enabled. Message thread, unless stated otherwise.
*/
class HostLink final : private juce::ValueTree::Listener, private juce::AsyncUpdater
{
public:
    HostLink() = default;
    ~HostLink() override;

    /** Makes the link command, with which VantorMirel tells an effect in which instance and which rack it runs. */
    static juce::MemoryBlock makeCommand (const juce::String& instanceName, bool isPrintRack);

    /** Any thread: reads a link command. Returns false for any other data. */
    bool read (const void* data, std::size_t size);

    /** Any thread. */
    bool isEstablished() const noexcept { return established; }

    /** Any thread: whether the effect is in the rack that runs on the interface. */
    bool isPrintInstance() const noexcept { return inPrintRack; }

    /** Sets the tree in which the instance's node is looked up, and looks it up again. */
    void setRoot (const juce::ValueTree& newRoot);

    /** Returns an invalid tree until the instance's node is found. */
    const juce::ValueTree& getInstanceNode() const noexcept { return instanceNode; }

    bool isInstanceEnabled() const;

    /** Called when VantorMirel enables or disables the effect. The open window sets this. */
    std::function<void (bool isEnabled)> onEnablementChange;

    /** Called when VantorMirel wants the effect to clear its preset name. */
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
