/*
 * Carries changes between the speaker outputs and the monitor workflow entries in both directions.
 * valueTreePropertyChanged picks the direction: output changes are taken towards the workflow,
 * entry changes towards the outputs, and selecting another workflow runs applyWorkflow. Entry n
 * serves the outputs with index 2n and 2n + 1. The handlers rely on isBusy being set by their
 * caller, since their writes come back as property changes of the same device.
 */
#include "glue/rules/outputs/MonitorWorkflowSideEffects.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

/** Outputs keep a trim for each of their two reference levels. */
const juce::Identifier& getTrimProperty (const juce::ValueTree& output)
{
    // A reference level other than plus4dBu, or a missing one, selects the trim for -10.
    return static_cast<int> (output[Id::analogRefLevel]) == InputKind::plus4dBu ? Id::trim_plus4 : Id::trim_minus10;
}

}

MonitorWorkflowSideEffects::MonitorWorkflowSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : SideEffects (device, transmitterOrNull),
      outputs (device.getChildWithName (Id::hwout)),
      speaker (device.getChildWithName (Id::monitorControl).getChildWithName (Id::speaker))
{
}

// Looks the workflow up again on each call, so there is no cached node to keep up to date. The
// result is invalid if no workflow has the selected index.
juce::ValueTree MonitorWorkflowSideEffects::findActiveWorkflow() const
{
    // A missing property reads as 0 and so selects the workflow with index 0.
    const auto index = static_cast<int> (speaker[Id::activeMonitorWorkflow]);
    return speaker.getChildWithName (Id::monitorWorkflows).getChildWithProperty (Id::index, index);
}

void MonitorWorkflowSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    // Tree listeners are called synchronously, so a write made by a handler arrives here before
    // that handler has ended. Without this test, an output and its entry would keep calling each
    // other's handler.
    if (isBusy)
        return;

    // The setter restores the flag on each way out, including the early returns in the handlers.
    const juce::ScopedValueSetter<bool> busy (isBusy, true);
    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);

    if (changed.getParent() == outputs)
        handleOutputChange (changed, property);
    else if (changed.isAChildOf (speaker))
        handleEntryChange (changed, property);
    else if (changed == speaker && property == Id::activeMonitorWorkflow)
        applyWorkflow();
    else if (changed == speaker && property == Id::activeSpeakerSet)
        setProperty (findActiveWorkflow(), Id::activeSpeakerSet, speaker[Id::activeSpeakerSet]);
}

void MonitorWorkflowSideEffects::handleOutputChange (juce::ValueTree output, const juce::Identifier& property)
{
    // A route or speaker set can be copied as it is, but a new monitor type changes how the output
    // is used, so it is treated separately below.
    const auto isRouting = property == Id::routeSource || property == Id::speakerSet;

    if (MonitorWorkflow::isHeadphoneOutput (output) || (! isRouting && property != Id::monitorType))
        return;

    // Either output of a pair passes its change on to the other. This comes before the entry is
    // looked up, so it doesn't depend on a workflow being active.
    setProperty (getStereoPartner (output), property, output[property]);

    // Integer division gives both outputs of a pair the same entry: 4 and 5 both lead to entry 2.
    const auto index = static_cast<int> (output[Id::index]);
    const auto entry = findActiveWorkflow().getChildWithProperty (Id::index, index / 2);

    if (index % 2 != 0)
        return;

    if (isRouting && MonitorWorkflow::isSpeakerOutput (output))
    {
        setProperty (entry, property, output[property]);
    }
    else if (property == Id::monitorType)
    {
        setProperty (entry, Id::speakerSet, output[Id::speakerSet]);
        output.sendPropertyChangeMessage (Id::routeSource); // the value is the same, but its meaning has changed
    }
}

void MonitorWorkflowSideEffects::handleEntryChange (const juce::ValueTree& entry, const juce::Identifier& property)
{
    // The index is doubled in 64 bits because twice a large int would overflow. Entry 2 gives
    // output 4 as the left one; the right one is the next node in tree order, so the outputs of a
    // pair must be neighbours there.
    const auto left = outputs.getChildWithProperty (Id::index, 2 * juce::int64 { static_cast<int> (entry[Id::index]) });
    const auto right = left.getSibling (1);

    if (! MonitorWorkflow::isSpeakerOutput (left))
        return;

    // An output without this property doesn't get it from the entry.
    if ((property == Id::routeSource || property == Id::speakerSet) && left.hasProperty (property))
    {
        setProperty (left, property, entry[property]);
        setProperty (right, property, entry[property]);
    }
    else if (property == Id::trimLeft || property == Id::trimRight)
    {
        // The trim property is chosen by the reference level of the output that is written, so the
        // two sides of a pair can use different ones.
        const auto& target = property == Id::trimLeft ? left : right;
        setProperty (target, getTrimProperty (target), entry[property]);
    }
}

void MonitorWorkflowSideEffects::applyWorkflow()
{
    const auto workflow = findActiveWorkflow();

    for (const auto& output : outputs)
    {
        if (! MonitorWorkflow::isSpeakerOutput (output))
            continue;

        const auto index = static_cast<int> (output[Id::index]);
        const auto entry = workflow.getChildWithProperty (Id::index, index / 2);
        const auto isLeft = index % 2 == 0;

        if (isLeft)
            for (const auto& property : { Id::routeSource, Id::speakerSet })
                setProperty (output, property, entry[property]);

        // Output 5, for example, takes trimRight of entry 2, and output 4 takes trimLeft of the
        // same entry.
        setProperty (output, getTrimProperty (output), entry[isLeft ? Id::trimLeft : Id::trimRight]);
    }

    // The speaker set goes from the workflow to the speaker node here, opposite to the way a
    // user's change of it goes.
    setProperty (speaker, Id::activeSpeakerSet, workflow[Id::activeSpeakerSet]);
}

}
