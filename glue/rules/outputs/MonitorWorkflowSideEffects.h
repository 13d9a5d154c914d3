#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps the speaker outputs of an interface and its active monitor workflow the same. A workflow has one entry for each
    pair of outputs. Belongs to the device. Acts also while rules stand still.
*/
class MonitorWorkflowSideEffects : public SideEffects
{
public:
    MonitorWorkflowSideEffects (const juce::ValueTree& device, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;

    void handleOutputChange (juce::ValueTree output, const juce::Identifier& property);
    void handleEntryChange (const juce::ValueTree& entry, const juce::Identifier& property);
    void applyWorkflow();

    juce::ValueTree findActiveWorkflow() const;

    const juce::ValueTree outputs, speaker;
    bool isBusy = false; // its own writes are no news
};

}
