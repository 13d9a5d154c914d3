#pragma once

#include "host/processor/FxCatalogueTable.h"

#include <juce_core/juce_core.h>

/** Looks effects up in the catalogue. */
namespace Vantor::Mirel::FxCatalogue
{

/** nullptr for a type that is no effect. 0, the empty slot, has an entry. */
const FxCatalogueEntry* find (int effectType) noexcept;

/** The type that is shown under this name, or 0. */
int typeForDisplayName (const juce::String& displayName);

/** The build that stands for an effect in the print rack; the same type where there is none. */
int printVariantOf (int effectType) noexcept;

/** By which the list of installed plug-ins knows the effect's library in the maker's folder. */
juce::String vstIdentifier (const FxCatalogueEntry&);

}
