#pragma once

#include "glue/link/GlueAppBase.h"
#include "glue/link/ScopedTimer.h"
#include "glue/tree/PriorityListenerRegistration.h"
#include "platform/LivenessToken.h"

#include <optional>

namespace Vantor
{

/** Watches the shared tree for an application and calls its hooks, until it is destroyed.

    It listens to the shared root while the application's tree is attached, otherwise to that tree alone, and is called
    after the synchroniser, the rules and the views. The hooks run without the transmitter's hold, so what the application
    writes in answer to a received change is sent.
*/
class GlueAppBase::StructureListener final : private juce::ValueTree::Listener
{
public:
    explicit StructureListener (GlueAppBase& owner);
    ~StructureListener() override;

    Transmitter* transmitter = nullptr;

private:
    /** The framework reports a change of parent only to the listeners of the tree itself. */
    struct ParentListener final : juce::ValueTree::Listener
    {
        explicit ParentListener (StructureListener& listenerToTell) : structure (listenerToTell) {}
        void valueTreeParentChanged (juce::ValueTree&) override { structure.parentChanged(); }

        StructureListener& structure;
    };

    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override;
    void parentChanged();

    void listenTo (const juce::ValueTree&);
    void followAppTree();
    void setRoot (const juce::ValueTree& newRoot);
    void announceDevices();
    void selectDevice (const juce::String& deviceName);

    GlueAppBase& owner;
    juce::ValueTree appTree;
    juce::ValueTree heard;
    const Platform::LivenessToken liveness;
    const ScopedTimer firstLook;
    ParentListener parentListener { *this };
    std::optional<PriorityListenerRegistration> registration;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (StructureListener)
};

}
