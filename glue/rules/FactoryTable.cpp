/*
 * Builds the table that decides which rules a tree node gets. Each entry pairs a predicate with a
 * function that constructs the rule. The predicates judge a node by its type, its properties, its
 * device model or its place among its ancestors; those that need a parameter are made by small
 * functions that return a lambda. Entries don't exclude each other, so one node can collect
 * several rules.
 */
#include "glue/rules/FactoryTable.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/EffectTypes.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/rules/DeviceSideEffects.h"
#include "glue/rules/IdentifySideEffects.h"
#include "glue/rules/inputs/GroupSideEffects.h"
#include "glue/rules/mixers/MixerSideEffects.h"
#include "glue/rules/mixers/RoundFaderValueSideEffects.h"
#include "glue/rules/racks/ABSideEffect.h"
#include "glue/rules/racks/AutoRackUnbypassSideEffect.h"
#include "glue/rules/racks/EQBypassSideEffects.h"
#include "glue/rules/racks/EffectStereoSideEffects.h"
#include "glue/rules/racks/LinkedFXSideEffects.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

using Predicate = std::function<bool (const juce::ValueTree&)>;

const InterfaceTraits::Row& traitsOf (const juce::ValueTree& device)
{
    return InterfaceTraits::find (GlueTree::getModel (device));
}

// The parent is tested first, so the model is asked for only on direct children of a dev node.
Predicate matchesModel (int model)
{
    return [model] (const auto& node) { return node.getParent().hasType (Id::dev) && GlueTree::getModel (node) == model; };
}

// A missing property converts to 0. A plug-in type with the number 0 would therefore match every
// node that has no pluginType at all.
Predicate matchesPluginType (int pluginType)
{
    return [pluginType] (const auto& node) { return static_cast<int> (node[Id::pluginType]) == pluginType; };
}

// The lambda keeps a reference to the identifier, as does the one in hasType. The argument must
// outlive the table, so don't pass a temporary.
Predicate carries (const juce::Identifier& property)
{
    return [&property] (const auto& node) { return node.hasProperty (property); };
}

Predicate hasType (const juce::Identifier& type)
{
    return [&type] (const auto& node) { return node.hasType (type); };
}

bool isRack (const juce::ValueTree& node) { return node.hasType (Id::printFx) || node.hasType (Id::monitorFx); }

// Having a parent but no grandparent means sitting directly below the root. An Apps node that is
// itself the root, or lies deeper, is refused.
bool isTopLevelApps (const juce::ValueTree& node)
{
    const auto parent = node.getParent();
    return node.hasType (Id::Apps) && parent.isValid() && ! parent.getParent().isValid();
}

// Climbs until the parent is a dev node. From "mixers" in /dev/X/mixers it steps up once and
// returns X. If there is no such ancestor, the climb passes the root, the node becomes invalid and
// the loop ends with an invalid tree.
juce::ValueTree findDevice (juce::ValueTree node)
{
    while (node.isValid() && ! node.getParent().hasType (Id::dev))
        node = node.getParent();

    return node;
}

// Three steps up from a channel lead past channels and the single mixer to mixers. The device is
// checked for validity before its traits are read, and models marked with hasOwnMixerRule are left
// out.
bool isMixerChannelTree (const juce::ValueTree& node)
{
    const auto mixers = node.getParent().getParent().getParent();
    const auto device = findDevice (node);

    return node.hasProperty (Id::index) && node.hasProperty (Id::isStereo) && mixers.hasType (Id::mixers)
           && device.isValid() && ! traitsOf (device).hasOwnMixerRule;
}

bool isRoundedMixersTree (const juce::ValueTree& node)
{
    return node.hasType (Id::mixers) && traitsOf (findDevice (node)).roundsFaders;
}

// Each instantiation has the signature that SideEffectFactory::create needs, so make<Rule> can be
// put into the table as it is.
template <typename Rule>
std::unique_ptr<SideEffects> make (const juce::ValueTree& node, Transmitter* transmitter)
{
    return std::make_unique<Rule> (node, transmitter);
}

}

SideEffectFactory makeABFactory()
{
    return { isRack, make<ABSideEffect> };
}

SideEffectFactoryTable buildFactoryTable()
{
    // The order of entries is the order in which a node's rules are made. The pellin3 model is
    // listed twice on purpose of its two rule sets: PellinSideEffects comes first,
    // Pellin3SideEffects after it.
    return {
        { isTopLevelApps, make<LinkedFXSideEffects> },

        { matchesModel (InterfaceModel::pellinVariant), make<PellinSideEffects> },
        { matchesModel (InterfaceModel::pellin), make<PellinSideEffects> },
        { matchesModel (InterfaceModel::pellin3), make<PellinSideEffects> },
        { matchesModel (InterfaceModel::dalV2), make<DALv2SideEffects> },
        { matchesModel (InterfaceModel::tamsel), make<TamselSideEffects> },
        { matchesModel (InterfaceModel::corvaneDesktop), make<CorvaneDesktopSideEffects> },
        { matchesModel (InterfaceModel::pellin3), make<Pellin3SideEffects> },
        { matchesModel (InterfaceModel::skarn), make<SkarnSideEffects> },
        { matchesModel (InterfaceModel::plx4r), make<PLX4RSideEffects> },
        { matchesModel (InterfaceModel::corvaneImmersive), make<CorvaneImmersiveSideEffects> },

        { matchesPluginType (EffectType::tubeProgramEq), make<EQBypassSideEffects> },
        { matchesPluginType (EffectType::tubeMidRangeEq), make<EQBypassSideEffects> },
        { matchesPluginType (EffectType::opticalCompressor), make<EQBypassSideEffects> },
        { matchesPluginType (EffectType::modernEq), make<EQBypassSideEffects> },
        { matchesPluginType (EffectType::modernCompressor), make<EQBypassSideEffects> },

        { carries (Id::group), make<GroupSideEffects> },
        { carries (Id::identify), make<IdentifySideEffects> },
        makeABFactory(),
        { hasType (Id::FX), make<AutoRackUnbypassSideEffect> },
        { hasType (Id::FX), make<EffectStereoSideEffects> },
        { isMixerChannelTree, make<MixerSideEffects> },
        { isRoundedMixersTree, make<RoundFaderValueSideEffects> },
    };
}

}
