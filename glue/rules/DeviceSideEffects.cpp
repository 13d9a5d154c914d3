/*
 * Puts together the rules of each interface model from the device's input, output and mixer nodes.
 * A constructor finds the nodes through the shared helpers and hands each to add together with the
 * rule's type, so its body is the full list of what that class contributes. Some models address
 * inputs by fixed index, others go through all inputs and filter them by the settings nodes they
 * contain.
 */
#include "glue/rules/DeviceSideEffects.h"

#include "glue/rules/inputs/AnalogInPlugSideEffects.h"
#include "glue/rules/inputs/CDPreampSideEffects.h"
#include "glue/rules/inputs/OpticalInFormatSideEffects.h"
#include "glue/rules/inputs/PreampSideEffects.h"
#include "glue/rules/mixers/PLX4RMixerSideEffects.h"
#include "glue/rules/outputs/CIMonitorWorkflowSideEffects.h"
#include "glue/rules/outputs/MonitorWorkflowSideEffects.h"
#include "glue/rules/outputs/SkarnFixedOutputSideEffect.h"
#include "glue/rules/outputs/TamselMainOutFormatRouteSideEffect.h"
#include "glue/rules/outputs/TamselMonoOutRouteSideEffect.h"
#include "glue/rules/racks/PrintRackBypassSideEffects.h"
#include "glue/rules/racks/StereoFxSideEffects.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

// Without a hwin node the result is an invalid tree, and a loop over it runs zero times.
juce::ValueTree DeviceSideEffects::getInputs() const { return tree.getChildWithName (Id::hwin); }
// Goes by the index property, not by position: if the children carry the indexes 1 and 0 in that
// order, getInput (0) returns the second child.
juce::ValueTree DeviceSideEffects::getInput (int index) const { return getInputs().getChildWithProperty (Id::index, index); }
juce::ValueTree DeviceSideEffects::getOutputs() const { return tree.getChildWithName (Id::hwout); }

// One of the two settings nodes is enough. An input with neither, or an invalid tree from
// getInput, adds nothing, so callers needn't check first.
void DeviceSideEffects::addPreampRule (const juce::ValueTree& input)
{
    if (input.getChildWithName (Id::micSettings).isValid() || input.getChildWithName (Id::instSettings).isValid())
        add<PreampSideEffects> (input);
}

// Unlike addPreampRule, this filters nothing: if FX or printFx is missing, the rules are handed an
// invalid tree. Call it for inputs that have a rack.
void DeviceSideEffects::addRackRules (const juce::ValueTree& input)
{
    const auto effectChannel = input.getChildWithName (Id::FX);
    add<StereoFxSideEffects> (effectChannel);
    add<PrintRackBypassSideEffects> (effectChannel.getChildWithName (Id::printFx));
}

CorvaneDesktopSideEffects::CorvaneDesktopSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    // This rule gets the whole hwin node, while the ones below get a single input each.
    add<OpticalInFormatSideEffects> (getInputs());

    for (const auto index : { 0, 1 })
    {
        add<AnalogInPlugSideEffects> (getInput (index));
        add<CDPreampSideEffects> (getInput (index));
    }
}

PellinSideEffects::PellinSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    // Narrower than addPreampRule: an input with instSettings but no micSettings gets no rule
    // here.
    for (const auto& input : getInputs())
        if (input.getChildWithName (Id::micSettings).isValid())
            add<PreampSideEffects> (input);
}

DALv2SideEffects::DALv2SideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    for (const auto& input : getInputs())
        addPreampRule (input);
}

TamselSideEffects::TamselSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    add<TamselMainOutFormatRouteSideEffect> (getOutputs().getChildWithName (Id::hwout0));

    // These are positions among the children of hwout, not index values: 2 and 3 mean the third
    // and fourth child, so reordering the outputs changes which ones get the rule.
    for (const auto position : { 2, 3 })
        add<TamselMonoOutRouteSideEffect> (getOutputs().getChild (position));

    for (const auto& input : getInputs())
        addPreampRule (input);
}

Pellin3SideEffects::Pellin3SideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    // No preamp rules are added here, because the factory table also gives this model
    // PellinSideEffects, which brings them. Adding them again would make two rules act on the same
    // input.
    for (const auto index : { 0, 1 })
        addRackRules (getInput (index));

    add<Pellin3FixedOutputSideEffect> (getOutputs().getChildWithName (Id::hwout0));
}

SkarnSideEffects::SkarnSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    for (const auto index : { 0, 1 })
    {
        addPreampRule (getInput (index));
        addRackRules (getInput (index));
    }

    add<SkarnFixedOutputSideEffect> (getOutputs().getChildWithName (Id::hwout0));
}

PLX4RSideEffects::PLX4RSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    for (const auto& input : getInputs())
        addPreampRule (input);

    // One rule for each channel of each mixer: two mixers with three channels each give six rules.
    // A mixer without a channels node adds none.
    for (const auto& mixer : device.getChildWithName (Id::mixers))
        for (const auto& channel : mixer.getChildWithName (Id::channels))
            add<PLX4RMixerSideEffects> (channel);

    add<MonitorWorkflowSideEffects> (device);
}

CorvaneImmersiveSideEffects::CorvaneImmersiveSideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : DeviceSideEffects (device, transmitterOrNull)
{
    // Rack rules go to every input here, not only to indexes 0 and 1 as in the two classes above
    // that use them.
    for (const auto& input : getInputs())
    {
        addPreampRule (input);
        addRackRules (input);
    }

    add<CIMonitorWorkflowSideEffects> (device);
}

}
