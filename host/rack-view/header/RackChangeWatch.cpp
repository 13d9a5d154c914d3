#include "host/rack-view/header/RackChangeWatch.h"

#include "glue/tree/Identifiers.h"

#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

RackChangeWatch::RackChangeWatch (std::function<void()> modificationCallback, std::function<void()> nameCallback)
    : onModification (std::move (modificationCallback)), onNewName (std::move (nameCallback))
{
}

void RackChangeWatch::attachTo (const juce::ValueTree& newRack)
{
    rack = newRack;
    cancelPendingUpdate();
    findUnsetParameters();
    registration.emplace (static_cast<juce::ValueTree::Listener&> (*this), rack);
}

void RackChangeWatch::writeUnheard (const std::function<void (juce::ValueTree&)>& write)
{
    const juce::ScopedValueSetter<bool> writing (isWriting, true);
    auto written = rack;
    write (written);
    findUnsetParameters();
}

void RackChangeWatch::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    if (isWriting)
        return;

    if (tree == rack && property == Id::preset)
    {
        // A recall writes the name first and the slots directly afterwards. Until the next message they are no modification.
        triggerAsyncUpdate();
        onNewName();
    }
    else if (tree.getParent() == rack && property == Id::bypassed)
    {
        modified();
    }
    else if (tree.getParent().hasType (Id::parameters) && std::erase (unsetParameters, tree) == 0)
    {
        modified();
    }
}

void RackChangeWatch::modified() const
{
    if (! isWriting && ! isUpdatePending())
        onModification();
}

void RackChangeWatch::findUnsetParameters()
{
    unsetParameters.clear();

    for (const auto& slot : rack)
        for (const auto& parameter : slot.getChildWithName (Id::parameters))
            if (! parameter.hasProperty (Id::value) || ! std::isfinite (static_cast<double> (parameter[Id::value])))
                unsetParameters.push_back (parameter);
}

}
