#pragma once

namespace Vantor
{

/** What feeds an output, as "routeSource" packs it: the kind of source from bit 28 on, below it the channel of that kind. */
namespace RouteSource
{

constexpr int none = 0;

constexpr int pack (int kind, int channel) noexcept { return (kind << 28) | channel; }

constexpr int getKind (int word) noexcept { return (word >> 28) & 0xf; }
constexpr int getChannel (int word) noexcept { return word & 0x7ffffff; } // bit 27 is a flag

}

}
