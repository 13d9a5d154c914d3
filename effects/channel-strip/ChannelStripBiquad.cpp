#include "effects/channel-strip/ChannelStripBiquad.h"

namespace Vantor
{

namespace
{

constexpr int rbjKinds[] = {
    RbjBiquad::highPass,
    RbjBiquad::highPass,
    RbjBiquad::lowShelf,
    RbjBiquad::peak,
    RbjBiquad::highShelf,
    RbjBiquad::lowPass,
    RbjBiquad::lowPass,
    RbjBiquad::notch,
    RbjBiquad::bandPass,
    RbjBiquad::passThrough,
};

int rbjKind (int kind) noexcept
{
    return kind >= 0 && kind < ChannelStripBiquad::passThrough ? rbjKinds[kind] : RbjBiquad::passThrough;
}

float gainFor (int kind, float gainDb) noexcept
{
    constexpr auto secondOrder = 12.0f;
    return kind == ChannelStripBiquad::highPass || kind == ChannelStripBiquad::lowPass ? secondOrder : gainDb;
}

}

ChannelStripBiquad::ChannelStripBiquad (int k, double sampleRate, float frequency, float gainDb, float q, bool enabled) noexcept
    : filter (rbjKind (k), sampleRate, frequency, gainFor (k, gainDb), q), kind (k)
{
    design (enabled, frequency, gainDb, q, kind);
}

void ChannelStripBiquad::design (bool enabled, float frequency, float gainDb, float q, int newKind) noexcept
{
    if (newKind != kind)
        filter.reset();

    kind = newKind;
    filter.design (enabled, frequency, gainFor (kind, gainDb), q, rbjKind (kind));
}

}
