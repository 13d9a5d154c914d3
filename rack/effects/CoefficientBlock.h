#pragma once

#include "kit/dsp/filters/Cookbook.h"
#include "kit/state/Encodable.h"

#include <juce_core/juce_core.h>

#include <initializer_list>
#include <memory>

namespace Vantor::Rack
{

/** Builds the coefficients with which an interface's DSP runs an effect: a sequence of little-endian floats. Each
    effect has its own order.
*/
class CoefficientBlock
{
public:
    /** Begins the block with 1, the gain of the dry signal and the gain of the wet one. */
    explicit CoefficientBlock (bool isBypassed, float wetShare = 1.0f);

    void add (std::initializer_list<float>);

    /** Adds b0, b1, b2, a1 and a2. */
    void addSection (const BiquadCoefficients&);

    /** Adds b0, b1 and a1. */
    void addFirstOrderSection (const BiquadCoefficients&);

    /** Returns the block as the only section of the DSP's coefficient memory. */
    std::unique_ptr<EncodableArray> makeSections() const;

private:
    juce::MemoryOutputStream words;
};

}
