#include "host/model/TreeWatch.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

TreeWatch::TreeWatch (Interest interestToUse, std::function<void()> callback)
    : interest (std::move (interestToUse)), onChange (std::move (callback))
{
}

void TreeWatch::attachTo (const juce::ValueTree& newNode)
{
    if (newNode == node)
        return;

    node = newNode;
    registration.reset();

    if (! node.isValid())
        return;

    // A listener that is registered during a change is called only from the next message on. The update covers that gap.
    registration.emplace (static_cast<juce::ValueTree::Listener&> (*this), node);
    cancelPendingUpdate();
    triggerAsyncUpdate();
}

void TreeWatch::valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier& property)
{
    if (std::find (interest.properties.begin(), interest.properties.end(), property) != interest.properties.end())
        onChange();
}

void TreeWatch::childrenChanged() const
{
    if (interest.children)
        onChange();
}

}
