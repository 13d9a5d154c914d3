#pragma once

#include "kit/dsp/filters/Cookbook.h"
#include "kit/state/Encodable.h"

#include <juce_core/juce_core.h>

#include <initializer_list>
#include <memory>

namespace Vantor::Rack
{

/** What an interface's DSP needs to run an effect: a row of little-endian floats, laid out by the effect. */
class CoefficientBlock
{
public:
    /** Every block begins with 1, the gain of the dry signal and the gain of the wet one. */
    explicit CoefficientBlock (bool isBypassed, float wetShare = 1.0f);

    void add (std::initializer_list<float>);

    /** b0, b1, b2, a1, a2 */
    void addSection (const BiquadCoefficients&);

    /** b0, b1, a1 */
    void addFirstOrderSection (const BiquadCoefficients&);

    /** The block as the only section of the DSP's coefficient memory. */
    std::unique_ptr<EncodableArray> makeSections() const;

private:
    juce::MemoryOutputStream words;
};

}
