#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Gallery
{

/** Widgets of one kind, as a window would show them. */
class Page : public juce::Component
{
public:
    /** Lets some sound pass, for pages that show any. */
    virtual void play (int /*milliseconds*/) {}

    /** Tells the gallery that a person chose another colour scheme. */
    std::function<void (int scheme)> onSchemeChosen;
};

}
