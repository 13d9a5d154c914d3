/*
 * Places the program equaliser's controls on a faceplate whose picture and positions both come
 * from the layout passed in. The same constructor thus serves the wide plate, the hosted one and
 * its solid-state variant, which differs only in the picture.
 */
#include "effects/tube-program-eq/view/Rtv2cView.h"

namespace Vantor
{

Rtv2cView::Rtv2cView (const Parameters& p, const Rtv2cLayout& at)
    : TubeEqFaceplate ({ .image = rtv2cArtwork().getImage (at.plate), .presetBox = at.presetBox, .versionArea = at.version })
{
    using namespace TubeEqDials;

    addInLever (p.isIn, at.inLever, "lever-centre");
    addPower (p.bypass, at.power, at.lamp);

    addLevel (p.lowBoost, { .title = "Low Boost", .area = at.lowBoost });
    addLevel (p.lowAtten, { .title = "Low Atten", .area = at.lowAtten });
    // Each frequency dial needs as many steps as its parameter has places: four here, three for
    // the high attenuation and seven for the high boost.
    addFrequency (p.lowFrequency,
                  { .title = "Low Frequency", .area = at.lowFrequency, .dial = fourSteps, .takesWheel = false });

    // The only dial here that sets an inner radius of its own.
    addFrequency (p.highAttenFrequency,
                  { .title = "High Atten Frequency",
                    .area = at.highAttenFrequency,
                    .dial = threeSteps,
                    .innerRadius = 30.0f,
                    .takesWheel = false });
    addFrequency (p.highBoostFrequency,
                  { .title = "High Boost Frequency", .area = at.highBoostFrequency, .dial = sevenSteps, .takesWheel = false });
    addLevel (p.highBoost, { .title = "High Boost", .area = at.highBoost });
    addLevel (p.highAtten, { .title = "High Atten", .area = at.highAtten });
    addLevel (p.bandwidth, { .title = "High Bandwidth", .area = at.bandwidth });
}

}
