#pragma once

#include "glue/link/MeterReading.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The level meter of the CDMPComponent: a column of ten lights. The top one is lit only after a clip. */
class CDMPMeter final : public juce::Component
{
public:
    CDMPMeter() = default;

    void setLevel (const MeterReading&);

    void paint (juce::Graphics&) override;

private:
    int numLit = 0;
    bool clip = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CDMPMeter)
};

}
