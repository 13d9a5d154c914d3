/*
 * Waits for a tree to come to rest before it calls back. Property changes pass the property filter
 * and then the node filter, added and removed nodes only the latter; what remains restarts the
 * countdown.
 */
#include "glue/link/ValueTreeChangeTimer.h"

#include <utility>

namespace Vantor
{

ValueTreeChangeTimer::ValueTreeChangeTimer (const juce::ValueTree& tree, int period, Callback callbackToCall,
                                            NodeFilter nodeFilter, PropertyFilter propertyFilter)
    : callback (std::move (callbackToCall)),
      ignoresNode (std::move (nodeFilter)),
      ignoresProperty (std::move (propertyFilter)),
      watched (tree),
      periodMs (period)
{
    // JUCE ties a listener to this ValueTree object, not to the node, so the member must be used,
    // not the parameter.
    watched.addListener (this);
}

ValueTreeChangeTimer::~ValueTreeChangeTimer()
{
    watched.removeListener (this);
    stopTimer();
}

void ValueTreeChangeTimer::nodeChanged (juce::ValueTree& node, juce::ValueTree parent)
{
    // Starting a running timer resets it: with a period of 500 ms, changes at 0 and 300 ms give
    // one call at about 800 ms.
    if (ignoresNode == nullptr || ! ignoresNode (node, parent))
        startTimer (periodMs);
}

void ValueTreeChangeTimer::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    if (ignoresProperty == nullptr || ! ignoresProperty (property, tree))
        nodeChanged (tree, tree.getParent());
}

void ValueTreeChangeTimer::valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) { nodeChanged (child, parent); }
void ValueTreeChangeTimer::valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int) { nodeChanged (child, parent); }
void ValueTreeChangeTimer::valueTreeRedirected (juce::ValueTree& tree) { nodeChanged (tree, tree.getParent()); }

void ValueTreeChangeTimer::timerCallback()
{
    // Stopped before the callback, so that changes made by the callback can start a new countdown.
    stopTimer();
    callback (watched);
}

}
