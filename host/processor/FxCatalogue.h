#pragma once

#include "host/processor/FxCatalogueTable.h"

#include <juce_core/juce_core.h>

/** Looks effects up in the catalogue. */
namespace Vantor::Mirel::FxCatalogue
{

/** Returns nullptr for an unknown type. Type 0, the empty slot, has an entry. */
const FxCatalogueEntry* find (int effectType) noexcept;

/** The type that is shown under this name, or 0. */
int typeForDisplayName (const juce::String& displayName);

/** The Print build that the print rack loads for an effect, or the same type if it has none. */
int printVariantOf (int effectType) noexcept;

/** The identifier of the effect's library in the list of installed plug-ins. */
juce::String vstIdentifier (const FxCatalogueEntry&);

}
