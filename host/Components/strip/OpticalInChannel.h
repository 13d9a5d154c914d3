#pragma once

#include "host/Components/buttons/OpticalInputFX.h"
#include "host/Components/strip/BaseChannel.h"

namespace Vantor::Mirel
{

/** The strip of an optical input. Its rack keys are disabled while the interface's optical format lacks the input. */
class OpticalInChannel final : public BaseChannel
{
public:
    OpticalInChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree);
    ~OpticalInChannel() override;

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    RackIndicator* getPrintKeys() override { return opticalInputFx.get(); }
    void showAvailability (bool isAvailable);

    std::unique_ptr<OpticalInputFX> opticalInputFx;
    PropertyAttachment availability;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (OpticalInChannel)
};

}
