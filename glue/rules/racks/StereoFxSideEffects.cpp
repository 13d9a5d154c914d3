/*
 * Copies the bypass and parameter values of one input's print rack to its partner's, shortly after
 * isStereo changes. The property callback just starts a timer, and the timer callback does the
 * whole copy.
 */
#include "glue/rules/racks/StereoFxSideEffects.h"

#include "glue/rules/racks/EffectStereoSideEffects.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

StereoFxSideEffects::StereoFxSideEffects (const juce::ValueTree& effectChannel, Transmitter* transmitterOrNull)
    : SideEffects (effectChannel, transmitterOrNull)
{
    check (effectChannel.hasType (Id::FX), "StereoFxSideEffects attached to tree which is not of type IDs::FX");
}

void StereoFxSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    // An odd parent index starts nothing: for indices 0 and 1, a change at 0 is the one that leads
    // to a copy.
    if (! isSuppressed() && property == Id::isStereo && static_cast<int> (changed.getParent()[Id::index]) % 2 == 0)
        startTimer (10);
}

void StereoFxSideEffects::timerCallback()
{
    // A JUCE timer repeats until stopped, so this makes the copy run once per start.
    stopTimer();

    const auto source = tree.getChildWithName (Id::printFx);
    const auto target = EffectStereoSideEffects::getPartner (tree).getChildWithName (Id::printFx);
    setProperty (target, Id::bypassed, static_cast<bool> (source[Id::bypassed]));

    // Slots and parameters are paired by position, so both racks need the same order.
    for (int slot = 0; slot < source.getNumChildren(); ++slot)
    {
        setProperty (target.getChild (slot), Id::bypassed, source.getChild (slot)[Id::bypassed]);

        const auto sourceParameters = source.getChild (slot).getChildWithName (Id::parameters);
        const auto targetParameters = target.getChild (slot).getChildWithName (Id::parameters);

        for (int i = 0; i < sourceParameters.getNumChildren(); ++i)
            setProperty (targetParameters.getChild (i), Id::value, sourceParameters.getChild (i)[Id::value]);
    }
}

}
