#pragma once

#include "kit/faceplate/Faceplate.h"
#include "kit/faceplate/meter/NeedleMeter.h"

namespace Vantor
{

const Artwork& vell5cArtwork();

/** The optical compressor as plug-in and rack show it. */
class Vell5cView final : public Faceplate
{
public:
    struct Parameters
    {
        BindableParameter& bypass;
        BindableParameter& gain;
        BindableParameter& peakReduction;
        BindableParameter& contour;
        BindableParameter& highPassFrequency;
        BindableParameter& meterShowsOutput;
        BindableParameter& limiterMode;
        BindableParameter& sideChainListen;
        BindableParameter& mix;
    };

    enum class Variant
    {
        standalone, // the left switch chooses what the needle shows, and one face serves both
        hosted, // the left switch turns the effect off and on, and the needle always shows the reduction
        rack // as standalone, but the output has a face of its own, in dB below full scale
    };

    Vell5cView (const Parameters&, MeterBallistics&, Variant);

    NeedleMeter needleMeter;

    void update() override;

private:
    void updateMeterScale();
    void updateMeterPower();

    const Parameters parameters;
    const Variant variant;
};

}
