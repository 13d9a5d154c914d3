/*
 * Places the equaliser's dials, lever and power switch on a faceplate. Positions come from the
 * layout passed in, so one constructor serves both the hosted and the wide plate. The hosted
 * layout names no version area, which leaves that rectangle empty.
 */
#include "effects/tube-midrange-eq/view/Kln4View.h"

namespace Vantor
{

Kln4View::Kln4View (const Parameters& p, const Kln4Layout& at)
    : TubeEqFaceplate ({ .image = kln4Artwork().getImage (at.plate), .presetBox = at.presetBox, .versionArea = at.version })
{
    using namespace TubeEqDials;

    addInLever (p.isIn, at.inLever, "lever-down");
    addPower (p.bypass, at.power, at.lamp);

    addLevel (p.lowBoost, { .title = "Low Boost", .area = at.lowBoost });
    addLevel (p.midCut, { .title = "Mid Cut", .area = at.midCut });
    addLevel (p.highBoost, { .title = "High Boost", .area = at.highBoost, .takesWheel = false });

    // The dial's step count must equal the number of places in the parameter table: five for the
    // low and high frequencies, eleven for the mid cut.
    addFrequency (p.lowFrequency,
                  { .title = "Low Frequency", .area = at.lowFrequency, .dial = fiveSteps, .takesWheel = false });
    addFrequency (p.midFrequency,
                  { .title = "Mid Cut Frequency", .area = at.midFrequency, .dial = elevenSteps, .takesWheel = false });
    addFrequency (p.highFrequency, { .title = "High Boost Frequency", .area = at.highFrequency, .dial = fiveSteps });
}

}
