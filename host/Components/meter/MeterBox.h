#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** One bar of a Meter, with its clip box above it. */
class MeterBox final : public juce::Component
{
public:
    static constexpr int width = 6, barTop = 7;

    MeterBox();

    /** Lights the bar up to a position from 0 to 1. */
    void setLevel (float position, bool isClipping);

    void paint (juce::Graphics&) override;

private:
    float level = 0.0f;
    bool clip = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (MeterBox)
};

}
