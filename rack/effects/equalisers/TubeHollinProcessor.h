#pragma once

#include "kit/tube/Rtv2cEqChannel.h"
#include "rack/effects/equalisers/TubeEqProcessor.h"

namespace Vantor::Rack
{

/** The rack's tube program equaliser. Unlike in the plug-in, automation can set frequencies between the steps. */
class TubeHollinProcessor final : public TubeEqProcessor
{
public:
    enum ParameterIndex : int
    {
        lowBoost = 1,
        lowAtten,
        lowFrequency,
        highBoost,
        highBoostFrequency,
        highAtten,
        highAttenFrequency,
        highBandwidth,
        isIn
    };

    explicit TubeHollinProcessor (const EncodableDictionary* saved = nullptr, bool isSolidState = false);

    /** The solid-state variant has another identifier and another faceplate, but the same sound. */
    const bool solidState;

    int getFXIdentifier() const override;

private:
    TubeEqChannel& getEqChannel() noexcept override { return eqChannel; }
    TubeEqChannel& getExportChannel() noexcept override { return exportChannel; }
    void addFilterSections (CoefficientBlock&) const override;

    Rtv2cEqChannel eqChannel, exportChannel;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (TubeHollinProcessor)
};

}
