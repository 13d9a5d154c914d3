#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Dims the window of a disabled effect, and blocks the mouse. */
class Overlay final : public juce::Component
{
public:
    void paint (juce::Graphics& g) override { g.fillAll (juce::Colours::black.withAlpha (0.5f)); }
};

}
