#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps the outputs of the immersive interface and its active monitor workflow the same. A workflow has one entry for each
    output, named after its speaker. It is installed on the device.
*/
class CIMonitorWorkflowSideEffects : public SideEffects
{
public:
    CIMonitorWorkflowSideEffects (const juce::ValueTree& device, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override;

    void handleWorkflowChange (const juce::Identifier& property);
    void handleEntryChange (const juce::ValueTree& entry, const juce::Identifier& property);
    void handleEntryName (const juce::ValueTree& entry);
    void handleOutputChange (const juce::ValueTree& output, const juce::Identifier& property);
    void handleMonitorType (const juce::ValueTree& output);

    void findActiveWorkflow();
    void applyWorkflow();
    void selectNextWorkflow();

    juce::ValueTree getOutput (int index) const;
    juce::ValueTree getEntry (int index) const;

    const juce::ValueTree outputs, speaker;
    juce::ValueTree workflow; // the active one
    int lfeIndex = 0; // the LFE entry of the active workflow, as last seen
};

}
