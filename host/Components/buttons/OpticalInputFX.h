#pragma once

#include "host/Components/buttons/RackIndicator.h"

namespace Vantor::Mirel
{

/** The keys of an optical input's print rack, where an analog input has its controls. */
class OpticalInputFX final : public RackIndicator
{
public:
    explicit OpticalInputFX (const juce::ValueTree& input) : RackIndicator (input, Rack::print) {}

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (OpticalInputFX)
};

}
