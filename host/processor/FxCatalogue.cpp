#include "host/processor/FxCatalogue.h"

#include "platform/Folders.h"

namespace Vantor::Mirel
{

namespace
{

#if JUCE_WINDOWS
constexpr auto libraryExtension = ".dll";
#else
constexpr auto libraryExtension = ".so";
#endif

}

const FxCatalogueEntry* FxCatalogue::find (int effectType) noexcept
{
    for (const auto& entry : fxCatalogue)
        if (entry.effectType == effectType)
            return &entry;

    return nullptr;
}

int FxCatalogue::typeForDisplayName (const juce::String& displayName)
{
    for (const auto& entry : fxCatalogue)
        if (displayName == entry.displayName)
            return entry.effectType;

    return EffectType::none;
}

int FxCatalogue::printVariantOf (int effectType) noexcept
{
    const auto* entry = find (effectType);
    return entry != nullptr ? entry->printVariant : effectType;
}

juce::String FxCatalogue::vstIdentifier (const FxCatalogueEntry& entry)
{
    if (*entry.pluginCode == 0)
        return entry.library;

    // This is the framework's form of an identifier: format, name, hash of the path, code.
    const auto library = Platform::pluginFolder().getChildFile ("VST").getChildFile (entry.library + juce::String (libraryExtension));
    const auto pathHash = juce::String::toHexString (library.getFullPathName().hashCode());
    const auto code = juce::String::toHexString (static_cast<int> (juce::ByteOrder::bigEndianInt (entry.pluginCode)));

    return "VST-" + juce::String (entry.library) + "-" + pathHash + "-" + code;
}

}
