#pragma once

#include <cstdint>
#include <tuple>

namespace Vantor::Rack
{

/** Identifies one property of an interface. Properties of the whole interface have the element 0 and the scope 0. */
struct PropertyAddress
{
    static constexpr std::int32_t inputScope = 1, outputScope = 2;

    std::int32_t selector = 0; // what the property is about
    std::int32_t element = 0; // the channel's number
    std::int32_t scope = 0;

    bool operator<(const PropertyAddress& other) const noexcept
    {
        return std::tie (selector, scope, element) < std::tie (other.selector, other.scope, other.element);
    }
};

}
