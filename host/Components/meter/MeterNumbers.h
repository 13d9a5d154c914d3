#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The scale beside the bars of a Meter. */
class MeterNumbers final : public juce::Component
{
public:
    MeterNumbers();

    void paint (juce::Graphics&) override;

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (MeterNumbers)
};

}
