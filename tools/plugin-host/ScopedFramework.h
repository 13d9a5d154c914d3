#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Hosting
{

/** The framework, for as long as this lives, in a program that hosts plug-ins. */
class ScopedFramework
{
public:
    ScopedFramework()
    {
        // The framework now takes this for an application, and a plug-in's stray X error ends nothing. Had it known
        // before its start, it would have taken Ctrl-C for itself as well.
        juce::JUCEApplicationBase::createInstance = []() -> juce::JUCEApplicationBase* { return nullptr; };
    }

private:
    const juce::ScopedJuceInitialiser_GUI framework;
};

}
