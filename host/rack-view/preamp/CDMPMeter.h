#pragma once

#include "glue/link/MeterReading.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The column of ten lights on the desktop preamp. The top one shows only a clip. */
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
