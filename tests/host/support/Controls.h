/*
 * Finds the controls a user could see in a view and presses them by their component id.
 * findAllShown() does the search, and the other helpers build on it. The pointers and references
 * belong to the view and last only as long as its children do.
 */
#pragma once

#include "tests/support/MessagePump.h"
#include "tools/gallery/Page.h"

#include <stdexcept>
#include <vector>

namespace Vantor::Mirel::Test
{

/** All of this type that can be seen in a view, by their id if one is given. */
template <typename Type = juce::Component>
std::vector<Type*> findAllShown (juce::Component& view, const juce::String& id = {})
{
    std::vector<Type*> found;

    Gallery::forEachDescendant<Type> (view, [&] (Type& control) {
        auto isShown = id.isEmpty() || control.getComponentID() == id;

        /* Stops below the view itself, whose own visibility does not matter, so a view that was
           not put on screen can be searched. */
        for (const juce::Component* part = &control; part != &view; part = part->getParentComponent())
            isShown = isShown && part->isVisible();

        if (isShown)
            found.push_back (&control);
    });

    return found;
}

template <typename Type = juce::Component>
Type& findShown (juce::Component& view, const juce::String& id = {})
{
    const auto found = findAllShown<Type> (view, id);

    if (found.empty())
        throw std::runtime_error ("not shown: " + id.toStdString() + " " + typeid (Type).name());

    return *found.front();
}

inline bool isShown (juce::Component& view, const juce::String& id)
{
    return ! findAllShown (view, id).empty();
}

inline void press (juce::Component& view, const juce::String& id)
{
    findShown<juce::Button> (view, id).triggerClick();
    /* triggerClick() only posts the click; without this the handler would not have run yet. */
    Vantor::Test::deliverMessages();
}

}
