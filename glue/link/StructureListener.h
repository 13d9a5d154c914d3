#pragma once

#include "glue/link/GlueAppBase.h"

namespace Vantor
{

/** Hears the changes around an application's tree and tells its owner those that concern it.

    It listens to the shared root while the application's tree is attached, else to that tree alone.
*/
class GlueAppBase::StructureListener final : private juce::ValueTree::Listener
{
public:
    explicit StructureListener (GlueAppBase& owner);
    ~StructureListener() override;

    /** Moves to the root above the application's tree. */
    void updateRoot();

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override;
    void valueTreeParentChanged (juce::ValueTree&) override;
    void valueTreeRedirected (juce::ValueTree&) override;

    void listenTo (const juce::ValueTree&);
    void announceLater (juce::ValueTree child, void (GlueAppBase::*hook) (juce::ValueTree));

    GlueAppBase& owner;
    juce::ValueTree appTree;
    juce::ValueTree heard;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (StructureListener)
};

}
