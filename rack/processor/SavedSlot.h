#pragma once

#include "kit/state/Encodable.h"

#include <optional>
#include <vector>

namespace Vantor::Rack
{

/** What a saved state contains about one slot. Entries that are missing, or have another type, are null or empty. */
struct SavedSlot
{
    const EncodableDictionary* effect = nullptr;
    std::optional<int> identifier;
    const EncodableDictionary* values = nullptr;
    const EncodableArray* proxyNumbers = nullptr;
};

/** Returns one SavedSlot for each effect in the state. They point into the state, which must outlive them. */
std::vector<SavedSlot> readSavedSlots (const EncodableDictionary& state);

}
