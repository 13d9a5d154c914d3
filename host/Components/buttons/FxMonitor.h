#pragma once

#include "host/Components/buttons/RackIndicator.h"

namespace Vantor::Mirel
{

/** The keys of an input's monitor rack, and a chain link that is lit while an instance is linked to the input. */
class FxMonitor final : public RackIndicator
{
public:
    explicit FxMonitor (const juce::ValueTree& input);

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    PropertyAttachment linkCount;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxMonitor)
};

}
