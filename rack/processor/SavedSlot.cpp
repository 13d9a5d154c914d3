#include "rack/processor/SavedSlot.h"

#include "rack/effects/StateKeys.h"

namespace Vantor::Rack
{

std::vector<SavedSlot> readSavedSlots (const EncodableDictionary& state)
{
    const auto* effects = state.getArray (Key::effects);
    const auto* proxies = state.getArray (Key::proxies);
    std::vector<SavedSlot> slots (effects != nullptr ? effects->elements.size() : 0);

    for (std::size_t i = 0; i < slots.size(); ++i)
    {
        auto& slot = slots[i];
        slot.effect = dynamic_cast<const EncodableDictionary*> (effects->elements[i].get());

        if (slot.effect != nullptr)
        {
            slot.values = slot.effect->getDictionary (Key::parameters);

            if (const auto* identifier = slot.effect->getInt (Key::identifier))
                slot.identifier = identifier->value;
        }

        if (proxies != nullptr && i < proxies->elements.size())
            slot.proxyNumbers = dynamic_cast<const EncodableArray*> (proxies->elements[i].get());
    }

    return slots;
}

}
