#pragma once

#include "effects/tube-midrange-eq/view/Kln4Layout.h"
#include "kit/faceplate/tube-eq/TubeEqFaceplate.h"

namespace Vantor
{

const Artwork& kln4Artwork();

/** The tube mid-range equaliser as plug-in and rack show it. */
class Kln4View final : public TubeEqFaceplate
{
public:
    /** The frequency parameters are selector positions, counted from 0. */
    struct Parameters
    {
        BindableParameter& bypass;
        BindableParameter& isIn;
        BindableParameter& lowBoost;
        BindableParameter& lowFrequency;
        BindableParameter& midCut;
        BindableParameter& midFrequency;
        BindableParameter& highBoost;
        BindableParameter& highFrequency;
    };

    Kln4View (const Parameters&, const Kln4Layout&);
};

}
