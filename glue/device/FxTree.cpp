/*
 * Builds the nodes that effect channels and slots start as, and tells which effect a slot shows. A
 * slot is put together from two sources: defaultsSlotState gives its properties, and the tables in
 * EffectDefaults.h give its "parameters" child. The nodes are new on each call and are filled
 * without an undo manager.
 */
#include "glue/device/FxTree.h"

#include "glue/device/EffectDefaults.h"
#include "glue/device/EffectTypes.h"

namespace Vantor
{

juce::ValueTree FxChannelTree::createDefault()
{
    // Only the print rack has a "fixed" property, and only the monitor rack has trims, so code for
    // both racks can't rely on either.
    const juce::ValueTree printRack { Id::printFx,
                                      { { Id::bypassed, false },
                                        { Id::fixed, false },
                                        { Id::preset, "" },
                                        { Id::visibleIdx, -1 },
                                        { Id::selectedFX, 0 },
                                        { Id::ABStateIsA, true } } };

    const juce::ValueTree monitorRack { Id::monitorFx,
                                        { { Id::bypassed, false },
                                          { Id::preset, "" },
                                          { Id::visibleIdx, -1 },
                                          { Id::selectedFX, 0 },
                                          { Id::inputTrim, 0.0 },
                                          { Id::outputTrim, 0.0 },
                                          { Id::ABStateIsA, true } } };

    return { Id::FX,
             { { Id::alias, "" },
               { Id::isStereo, false },
               { Id::inTransition, false },
               { Id::fxLinkCount, 0 } },
             { printRack, monitorRack } };
}

namespace FxTree
{

namespace
{

template <size_t numParameters>
juce::ValueTree makeParameters (const ParameterDefault (&defaults)[numParameters])
{
    juce::ValueTree parameters { Id::parameters };

    // The double keeps the rounding of the float: 0.4f is stored as about 0.400000006, so an exact
    // comparison with 0.4 fails.
    for (const auto& parameter : defaults)
        parameters.appendChild ({ parameter.name, { { Id::value, static_cast<double> (parameter.value) } } }, nullptr);

    return parameters;
}

juce::ValueTree makeParametersOf (int effectType)
{
    switch (effectType)
    {
        case EffectType::modernEq:
            return makeParameters (defaultsModernEq);
        case EffectType::tubeProgramEq:
            return makeParameters (defaultsTubeProgram);
        case EffectType::modernCompressor:
            return makeParameters (defaultsModernCompressor);
        case EffectType::opticalCompressor:
            return makeParameters (defaultsOptical);
        case EffectType::tubeMidRangeEq:
            return makeParameters (defaultsMidRangeEq);
        case EffectType::channelStrip:
            return makeParameters (defaultsChannelStrip);
        default:
            return {};
    }
}

}

juce::ValueTree writeDefaultParameters (int effectType, const juce::Identifier& slotType)
{
    const auto parameters = makeParametersOf (effectType);

    // An empty slot needs no parameters, so "none" passes. Other types without a table, such as
    // deEsser or the print variants, stop here.
    if (! parameters.isValid() && effectType != EffectType::none)
        return {};

    juce::ValueTree slot { slotType };
    // This copies properties only, so the slot keeps slotType as its type and does not become a
    // "temp" node.
    slot.copyPropertiesFrom (defaultsSlotState (effectType), nullptr);

    if (parameters.isValid())
        slot.appendChild (parameters, nullptr);

    return slot;
}

juce::ValueTree defaultsSlotState (int effectType)
{
    return { "temp",
             { { Id::pluginType, effectType },
               { Id::bypassed, false },
               { Id::fxPresetName, "" },
               { Id::fxIsDirty, false },
               { Id::bypassedDueToOverload, false },
               { Id::visibleScreen, 0 } } };
}

int printVariantOf (int effectType) noexcept
{
    switch (effectType)
    {
        case EffectType::tubeProgramEq:
            return EffectType::tubeProgramEqPrint;
        case EffectType::tubeMidRangeEq:
            return EffectType::tubeMidRangeEqPrint;
        case EffectType::channelStrip:
            return EffectType::channelStripPrint;
        // A type that already is a print variant also comes back unchanged: 10 gives 12, and 12
        // gives 12 again.
        default:
            return effectType;
    }
}

int effectTypeToLoad (const juce::ValueTree& slot)
{
    const int effectType = slot[Id::pluginType];
    // A slot outside a rack has an invalid parent and shows its ordinary effect. A stored 10 shows
    // as 12 in the print rack and stays 10 in the monitor rack.
    return slot.getParent().hasType (Id::printFx) ? printVariantOf (effectType) : effectType;
}

}

}
