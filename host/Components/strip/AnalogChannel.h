#pragma once

#include "host/Components/input/InputControls.h"
#include "host/Components/strip/BaseChannel.h"

namespace Vantor::Mirel
{

/** The strip of an analog input. It is always mono, and includes the InputControls. */
class AnalogChannel final : public BaseChannel
{
public:
    AnalogChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree, const DeviceDescription&);

    InputControls* getInputControls() override { return &inputControls; }

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    RackIndicator* getPrintKeys() override { return inputControls.printKeys.get(); }

    InputControls inputControls;
    PropertyAttachment level;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (AnalogChannel)
};

}
