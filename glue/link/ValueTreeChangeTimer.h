#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <functional>

namespace Vantor
{

/** Calls back once after a burst of changes of a tree: a fixed time after the last one. */
class ValueTreeChangeTimer : private juce::ValueTree::Listener,
                             private juce::Timer
{
public:
    using Callback = std::function<void (juce::ValueTree&)>;

    /** A filter tells which changes to ignore. A node filter gets the changed, added or removed node and its parent. */
    using NodeFilter = std::function<bool (juce::ValueTree&, juce::ValueTree&)>;
    using PropertyFilter = std::function<bool (const juce::Identifier&, juce::ValueTree&)>;

    ValueTreeChangeTimer (const juce::ValueTree& tree, int periodMs, Callback, NodeFilter = {}, PropertyFilter = {});
    ~ValueTreeChangeTimer() override;

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int) override;
    void valueTreeRedirected (juce::ValueTree&) override;
    void timerCallback() override;

    void nodeChanged (juce::ValueTree& node, juce::ValueTree parent);

    const Callback callback;
    const NodeFilter ignoresNode;
    const PropertyFilter ignoresProperty;
    juce::ValueTree watched;
    const int periodMs;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ValueTreeChangeTimer)
};

}
