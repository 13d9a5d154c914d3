/*
 * Ties the shared tube equaliser code to one type of channel and owns two of them. The base feeds
 * the audio and the processed values to eqChannel. It gives exportChannel the displayed values and
 * only reads coefficients from it, so a request from an interface doesn't disturb the sound.
 */
#pragma once

#include "kit/tube/Kln4EqChannel.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/equalisers/TubeEqProcessor.h"

namespace Vantor::Rack
{

/** The rack's tube mid-range equaliser. Unlike in the plug-in, automation can set frequencies between the steps. */
class KLN4Processor final : public TubeEqProcessor
{
public:
    // These follow the rows of the control table in the source file, with "In" last.
    enum ParameterIndex : int
    {
        lowBoost = 1,
        lowFrequency,
        midCut,
        midCutFrequency,
        highBoost,
        highBoostFrequency,
        isIn
    };

    // The frequencies of the faceplate's three selectors.
    static constexpr std::array lowFrequenciesHz { 200.0f, 300.0f, 500.0f, 700.0f, 1000.0f };
    static constexpr std::array midFrequenciesHz { 200.0f, 300.0f, 500.0f, 700.0f, 1000.0f, 1500.0f,
                                                   2000.0f, 3000.0f, 4000.0f, 5000.0f, 7000.0f };
    static constexpr std::array highFrequenciesHz { 1500.0f, 2000.0f, 3000.0f, 4000.0f, 5000.0f };

    explicit KLN4Processor (const EncodableDictionary* saved = nullptr);

    int getFXIdentifier() const override { return FXIdentifier::tubeMidrangeEq; }

private:
    TubeEqChannel& getEqChannel() noexcept override { return eqChannel; }
    TubeEqChannel& getExportChannel() noexcept override { return exportChannel; }
    void addFilterSections (CoefficientBlock&) const override;

    // These are constructed after the base, so the base's constructor must not ask for them.
    Kln4EqChannel eqChannel, exportChannel;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (KLN4Processor)
};

}
