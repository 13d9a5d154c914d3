#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Covers the window of an effect that may not work now, and keeps the mouse from it. */
class Overlay final : public juce::Component
{
public:
    void paint (juce::Graphics& g) override { g.fillAll (juce::Colours::black.withAlpha (0.5f)); }
};

}
