#include "host/processor/FxCatalogue.h"

#include "host/processor/EffectTable.h"
#include "platform/Folders.h"

#include <algorithm>
#include <iterator>

namespace Vantor::Mirel
{

namespace
{

#if JUCE_WINDOWS
constexpr auto libraryExtension = ".dll";
#else
constexpr auto libraryExtension = ".so";
#endif

/** As the framework's own identifiers of plug-ins: format, name, hash of the file's path, and the plug-in's code. */
juce::String makeVstIdentifier (const EffectTableRow& row)
{
    if (*row.pluginCode == 0)
        return row.library;

    const auto library = Platform::pluginFolder().getChildFile ("VST").getChildFile (row.library + juce::String (libraryExtension));
    const auto pathHash = juce::String::toHexString (library.getFullPathName().hashCode());
    const auto code = juce::String::toHexString (static_cast<int> (juce::ByteOrder::bigEndianInt (row.pluginCode)));

    return "VST-" + juce::String (row.library) + "-" + pathHash + "-" + code;
}

const EffectTableRow* findRow (int effectType) noexcept
{
    const auto row = std::find_if (std::begin (effectTable), std::end (effectTable), [effectType] (const auto& candidate) { return candidate.effectType == effectType; });
    return row != std::end (effectTable) ? row : nullptr;
}

}

const std::map<int, FxCatalogueEntry>& FxCatalogue::getEntries()
{
    static const auto entries = [] {
        std::map<int, FxCatalogueEntry> result;

        for (const auto& row : effectTable)
            result[row.effectType] = { row.displayName, row.shortName, makeVstIdentifier (row) };

        return result;
    }();

    return entries;
}

const FxCatalogueEntry* FxCatalogue::find (int effectType)
{
    const auto entry = getEntries().find (effectType);
    return entry != getEntries().end() ? &entry->second : nullptr;
}

int FxCatalogue::typeForDisplayName (const juce::String& displayName)
{
    for (const auto& [effectType, entry] : getEntries())
        if (entry.displayName == displayName)
            return effectType;

    return EffectType::none;
}

int FxCatalogue::printVariantOf (int effectType) noexcept
{
    const auto* row = findRow (effectType);
    return row != nullptr ? row->printVariant : effectType;
}

}
