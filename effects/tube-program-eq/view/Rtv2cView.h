#pragma once

#include "effects/tube-program-eq/view/Rtv2cLayout.h"
#include "kit/faceplate/tube-eq/TubeEqFaceplate.h"

namespace Vantor
{

const Artwork& rtv2cArtwork();

/** The tube program equaliser as plug-in and rack show it. */
class Rtv2cView final : public TubeEqFaceplate
{
public:
    /** The frequency parameters are selector positions, counted from 0. */
    struct Parameters
    {
        BindableParameter& bypass;
        BindableParameter& isIn;
        BindableParameter& lowBoost;
        BindableParameter& lowAtten;
        BindableParameter& lowFrequency;
        BindableParameter& highBoost;
        BindableParameter& highBoostFrequency;
        BindableParameter& highAtten;
        BindableParameter& highAttenFrequency;
        BindableParameter& bandwidth;
    };

    Rtv2cView (const Parameters&, const Rtv2cLayout&);
};

}
