#pragma once

#include "kit/state/Encodable.h"

#include <optional>
#include <vector>

namespace Vantor::Rack
{

/** What a state says of one slot. Whatever is missing there, or of another type, is missing here. */
struct SavedSlot
{
    const EncodableDictionary* effect = nullptr;
    std::optional<int> identifier;
    const EncodableDictionary* values = nullptr;
    const EncodableArray* proxyNumbers = nullptr;
};

/** One for each entry of the state's effects. They point into the state. */
std::vector<SavedSlot> readSavedSlots (const EncodableDictionary& state);

}
