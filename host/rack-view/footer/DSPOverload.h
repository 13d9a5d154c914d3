#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The load of the interface's DSP, as ten segments and a percentage. */
class DSPOverload final : public juce::Component
{
public:
    DSPOverload();

    /** Shows a load, limited to the range from 0 to 100 %. */
    void setLoadPercent (float);

    juce::String getLoadText() const { return juce::String (load) + "%"; }
    int getNumLitSegments() const noexcept { return (load + 5) / 10; }

    void paint (juce::Graphics&) override;

private:
    int load = 0;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (DSPOverload)
};

}
