/*
 * Keeps the active monitor workflow and the hardware outputs in agreement in both directions.
 * Changes are sorted by where they happen: in the workflow itself, in one of its speaker entries
 * or on an output; choosing another workflow applies it to the outputs. Entries and outputs are
 * matched by index, and -1 stands for no subwoofer or LFE channel. The cached workflow and
 * lfeIndex must be looked up again when the selection changes. Handlers mute the transmitter only
 * around some of their writes.
 */
#include "glue/rules/outputs/CIMonitorWorkflowSideEffects.h"

#include "glue/device/DeviceQueries.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

enum MonitorType : int
{
    speakerOutput = 0,
    singleChannel = 3,
    subwoofer1 = 4,
    subwoofer2 = 5
};

constexpr int lfe = 3; // its place among the speakers' names

bool isLfe (const juce::ValueTree& entry) { return speakerIndexFromName (entry[Id::name].toString()) == lfe; }

}

CIMonitorWorkflowSideEffects::CIMonitorWorkflowSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : SideEffects (device, transmitterOrNull),
      outputs (device.getChildWithName (Id::hwout)),
      speaker (device.getChildWithName (Id::monitorControl).getChildWithName (Id::speaker))
{
    findActiveWorkflow();
}

// lfeIndex holds the LFE channel from before a change, since the tree already has the new one when
// the change is reported.
void CIMonitorWorkflowSideEffects::findActiveWorkflow()
{
    workflow = speaker.getChildWithName (Id::monitorWorkflows).getChild (speaker[Id::activeMonitorWorkflow]);
    lfeIndex = workflow[Id::lfeChannelIndex];
}

juce::ValueTree CIMonitorWorkflowSideEffects::getOutput (int index) const
{
    return outputs.getChildWithProperty (Id::index, index);
}

juce::ValueTree CIMonitorWorkflowSideEffects::getEntry (int index) const
{
    return workflow.getChildWithProperty (Id::index, index);
}

void CIMonitorWorkflowSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed())
        return;

    if (! workflow.getParent().isValid()) // the control application has sent it anew
        findActiveWorkflow();

    if (changed == workflow)
    {
        handleWorkflowChange (property);
    }
    else if (changed.getParent() == workflow)
    {
        handleEntryChange (changed, property);
    }
    else if (changed.getParent() == outputs)
    {
        handleOutputChange (changed, property);
    }
    else if (property == Id::activeMonitorWorkflow)
    {
        // Must come first, or applyWorkflow would write the values of the workflow just left.
        findActiveWorkflow();
        applyWorkflow();
    }
    else if (property == Id::ignoreSideEffects && ! tree[Id::ignoreSideEffects])
    {
        // Selections made during suppression were passed over, so the cached workflow may be out
        // of date.
        findActiveWorkflow();
    }
}

void CIMonitorWorkflowSideEffects::handleWorkflowChange (const juce::Identifier& property)
{
    const auto index = static_cast<int> (workflow[property]);

    if (property == Id::lfeChannelIndex)
    {
        // Going from 3 to 5 clears the name of entry 3, whose handler may also release subwoofer
        // 1. Hence the new index is written to sub1ChannelIndex only afterwards.
        if (const auto previous = getEntry (lfeIndex); isLfe (previous))
            setProperty (previous, Id::name, "");

        if (index >= 0)
            setProperty (workflow, Id::sub1ChannelIndex, index);

        lfeIndex = index;
    }
    else if (property == Id::name)
    {
        selectNextWorkflow();
    }
    else if (property == Id::sub1ChannelIndex || property == Id::sub2ChannelIndex)
    {
        const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
        const int type = property == Id::sub1ChannelIndex ? subwoofer1 : subwoofer2;

        // The former index is already overwritten, so the output is found by its type.
        if (index < 0)
            setProperty (outputs.getChildWithProperty (Id::monitorType, type), Id::monitorType, speakerOutput);
        else
            setProperty (getOutput (index), Id::monitorType, type);
    }
}

// Looks for the next workflow with a name, going round at the end: from position 3 of 4 it tries
// 0, 1, 2 and then 3 itself. Without any name it takes the one that follows. The present workflow
// is among the children, so the count is not zero.
void CIMonitorWorkflowSideEffects::selectNextWorkflow()
{
    const auto workflows = workflow.getParent();
    const auto numWorkflows = workflows.getNumChildren();
    const auto position = workflows.indexOf (workflow);
    auto next = (position + 1) % numWorkflows;

    for (int i = 1; i <= numWorkflows; ++i)
    {
        const auto candidate = (position + i) % numWorkflows;

        if (workflows.getChild (candidate)[Id::name].toString().isNotEmpty())
        {
            next = candidate;
            break;
        }
    }

    setProperty (speaker, Id::activeMonitorWorkflow, next);
}

void CIMonitorWorkflowSideEffects::handleEntryChange (const juce::ValueTree& entry, const juce::Identifier& property)
{
    if (property == Id::name)
        handleEntryName (entry);
    else if (property == Id::routeSource || property == Id::trim)
        setProperty (getOutput (entry[Id::index]), property, entry[property]);
}

void CIMonitorWorkflowSideEffects::handleEntryName (const juce::ValueTree& entry)
{
    const auto index = static_cast<int> (entry[Id::index]);

    // The entry was the LFE channel but has lost that name. As the name is already gone, the
    // handler for -1 clears nothing and leaves subwoofer 1 as it is.
    if (static_cast<int> (workflow[Id::lfeChannelIndex]) == index && ! isLfe (entry))
        setProperty (workflow, Id::lfeChannelIndex, -1);

    // An entry without a name has no speaker, so it gives up its subwoofer and its adjustments.
    // The trim of 0 travels on to the output through handleEntryChange.
    if (entry[Id::name].toString().isEmpty())
    {
        if (static_cast<int> (workflow[Id::sub1ChannelIndex]) == index)
            setProperty (workflow, Id::sub1ChannelIndex, -1);
        else if (static_cast<int> (workflow[Id::sub2ChannelIndex]) == index)
            setProperty (workflow, Id::sub2ChannelIndex, -1);

        setProperty (entry, Id::trim, 0.0);
        setProperty (entry, Id::delay, 0.0);
        setProperty (entry, Id::polarityInvert, false);
    }
    else if (isLfe (entry))
    {
        setProperty (getOutput (index), Id::monitorType, subwoofer1);
        // The handler of this change takes the name from the previous LFE entry, so that two
        // entries do not keep it.
        setProperty (workflow, Id::lfeChannelIndex, index);
    }
    else
    {
        setProperty (getOutput (index), Id::monitorType, speakerOutput);
    }
}

// The way back from output to entry. A value that came from the entry is unchanged there, so the
// two do not answer each other endlessly.
void CIMonitorWorkflowSideEffects::handleOutputChange (const juce::ValueTree& output, const juce::Identifier& property)
{
    if (property == Id::monitorType)
        handleMonitorType (output);
    else if ((property == Id::routeSource || property == Id::trim) && MonitorWorkflow::isSpeakerOutput (output))
        setProperty (getEntry (output[Id::index]), property, output[property]);
}

// Lets an output leave the workflow as a single channel and later return to its role. If output 4
// is subwoofer 1, becoming a single channel stores 4 in lastSub1ChannelIndex and sets
// sub1ChannelIndex to -1; leaving that type again restores 4.
void CIMonitorWorkflowSideEffects::handleMonitorType (const juce::ValueTree& output)
{
    struct Subwoofer
    {
        const juce::Identifier& index;
        const juce::Identifier& lastIndex;
    };

    const Subwoofer subwoofers[] = {
        { Id::sub1ChannelIndex, Id::lastSub1ChannelIndex },
        { Id::sub2ChannelIndex, Id::lastSub2ChannelIndex },
    };

    const auto index = static_cast<int> (output[Id::index]);

    if (MonitorWorkflow::getMonitorType (output) != singleChannel)
    {
        // The default of -1 matters: a missing property would otherwise read as 0 and match output
        // 0.
        for (const auto& subwoofer : subwoofers)
            if (static_cast<int> (workflow.getProperty (subwoofer.lastIndex, -1)) == index)
                return setProperty (workflow, subwoofer.index, index);

        return;
    }

    for (const auto& subwoofer : subwoofers)
    {
        if (static_cast<int> (workflow.getProperty (subwoofer.index, -1)) == index)
        {
            // Stored before the index is cleared, as nothing else remembers it.
            setProperty (workflow, subwoofer.lastIndex, index);
            setProperty (workflow, subwoofer.index, -1);
        }
    }

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    // A single channel starts without the mute, solo and delay it had as a speaker.
    setProperty (output, Id::mute, false);
    setProperty (output, Id::solo, false);
    setProperty (getEntry (index), Id::delay, 0.0);
}

// Writes the workflow's subwoofers, trims and sources to the outputs. Single channels are left
// out, since they do not belong to a workflow.
void CIMonitorWorkflowSideEffects::applyWorkflow()
{
    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);

    for (int i = 0; i < workflow.getNumChildren(); ++i)
    {
        const auto output = getOutput (i);

        if (MonitorWorkflow::getMonitorType (output) == singleChannel)
            continue;

        // If both subwoofers name the same output, the first wins.
        const int type = static_cast<int> (workflow[Id::sub1ChannelIndex]) == i   ? subwoofer1
                         : static_cast<int> (workflow[Id::sub2ChannelIndex]) == i ? subwoofer2
                                                                                  : speakerOutput;
        setProperty (output, Id::monitorType, type);

        // A missing entry gives void values, which setProperty skips, so the output keeps its own.
        for (const auto& property : { Id::trim, Id::routeSource })
            setProperty (output, property, getEntry (i)[property]);
    }
}

// The selection is stored as a position, so it must follow the workflow when the list is
// reordered: if the active one moves from 1 to 0, activeMonitorWorkflow becomes 0.
void CIMonitorWorkflowSideEffects::valueTreeChildOrderChanged (juce::ValueTree& parent, int, int)
{
    if (! parent.hasType (Id::monitorWorkflows))
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    const auto workflows = speaker.getChildWithName (Id::monitorWorkflows);

    // The workflow is looked up by its type, and if no such child exists the position is -1 and
    // the selection stays.
    if (const auto position = workflows.indexOf (workflows.getChildWithName (workflow.getType())); position >= 0)
        setProperty (speaker, Id::activeMonitorWorkflow, position);
}

}
