/*
 * Appends floats to a memory stream in the order of the calls, which therefore decides the layout,
 * and finally wraps all bytes as one section at offset 0.
 */
#include "rack/effects/CoefficientBlock.h"

#include <cstdint>

namespace Vantor::Rack
{

CoefficientBlock::CoefficientBlock (bool isBypassed, float wetShare)
{
    // A wet share of 0.25 begins the block with 1, 0.75 and 0.25. Bypass gives 1, 1 and 0,
    // whatever the share is.
    const auto wet = isBypassed ? 0.0f : wetShare;
    add ({ 1.0f, 1.0f - wet, wet });
}

void CoefficientBlock::add (std::initializer_list<float> values)
{
    for (const auto value : values)
        words.writeFloat (value);
}

void CoefficientBlock::addSection (const BiquadCoefficients& c)
{
    add ({ c.b0, c.b1, c.b2, c.a1, c.a2 });
}

void CoefficientBlock::addFirstOrderSection (const BiquadCoefficients& c)
{
    add ({ c.b0, c.b1, c.a1 });
}

std::unique_ptr<EncodableArray> CoefficientBlock::makeSections() const
{
    const auto* bytes = static_cast<const std::uint8_t*> (words.getData());

    auto section = std::make_unique<EncodableDictionary>();
    section->setInt ("Offset", 0);
    section->set ("Data", std::make_unique<EncodableDataCopy> (bytes, words.getDataSize()));

    auto sections = std::make_unique<EncodableArray>();
    sections->elements.push_back (std::move (section));
    return sections;
}

}
