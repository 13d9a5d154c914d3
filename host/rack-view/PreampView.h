#pragma once

#include "glue/link/MeterReading.h"
#include "host/model/HostModel.h"

namespace Vantor::Mirel
{

/** The preamp of the linked input as a device of its own, 770 × 468 px. It follows the model by itself. */
class PreampView final : public juce::Component
{
public:
    explicit PreampView (HostModel&) {}

    void updateMeter (const MeterReading&);

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PreampView)
};

}
