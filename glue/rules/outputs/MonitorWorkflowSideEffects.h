#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps an interface's speaker outputs in sync with its active monitor workflow, which has one entry for each pair of
    outputs. It is installed on the device node, and also acts while rules are suppressed.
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
    bool isBusy = false; // set while the rule writes, so that it ignores its own changes
};

}
