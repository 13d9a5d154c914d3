#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Gallery
{

/** One view with the fixture that it shows, or widgets of one kind. A page sets its own size. */
class Page : public juce::Component
{
public:
    /** Plays some audio, on pages that display any. */
    virtual void play (int /*milliseconds*/) {}

    /** One step of the view's timers, as if this much time had passed. */
    virtual void advance (int /*milliseconds*/) {}
};

/** Calls the function for everything of this type that lies in a component, hidden or not. */
template <typename Type>
void forEachDescendant (juce::Component& parent, const std::function<void (Type&)>& function)
{
    for (auto* child : parent.getChildren())
    {
        if (auto* found = dynamic_cast<Type*> (child))
            function (*found);

        forEachDescendant (*child, function);
    }
}

}
