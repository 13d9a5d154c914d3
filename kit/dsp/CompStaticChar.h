#pragma once

namespace Vantor
{

/** A compressor's static curve, as a display draws it. */
class CompStaticChar
{
public:
    virtual ~CompStaticChar() = default;

    /** Returns the output level in dB for an input level in dB. */
    virtual float computeOutputLevel (float inputDb) const = 0;
};

/** The curve with a soft knee that the compressors share. */
class BasicCompStaticChar : public CompStaticChar
{
public:
    BasicCompStaticChar() = default;
    BasicCompStaticChar (float thresholdDb, float ratio, float knee, float rangeDb = 200.0f);

    float computeOutputLevel (float inputDb) const override;

    float threshold = 0.0f; // dB
    float ratio = 2.0f;
    float knee = 0.001f; // 0 to 1; at 1 the knee is 35 dB wide
    float range = 200.0f; // dB: the largest gain reduction
};

}
