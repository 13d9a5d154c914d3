#pragma once

#include <juce_core/juce_core.h>

#include <map>

namespace Vantor::Mirel
{

/** What the host knows of an effect. */
struct FxCatalogueEntry
{
    juce::String displayName;
    juce::String shortName; // in the names of the host's parameters

    /** By which the list of installed plug-ins knows its library; plain words for effects that have none. */
    juce::String vstIdentifier;
};

/** The effects by their type, which slots hold as "pluginType" (see EffectTypes.h). Never changes. */
namespace FxCatalogue
{

const std::map<int, FxCatalogueEntry>& getEntries();

/** nullptr for a type that is no effect. 0, the empty slot, has an entry. */
const FxCatalogueEntry* find (int effectType);

/** The type that is shown under this name, or 0. */
int typeForDisplayName (const juce::String& displayName);

/** The build that stands for an effect in the print rack; the same type where there is none. */
int printVariantOf (int effectType) noexcept;

}

}
