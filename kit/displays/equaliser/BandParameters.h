#pragma once

#include "kit/dsp/filters/EqualiserSettings.h"
#include "kit/parameters/BindableParameter.h"
#include "kit/widgets/ColourScheme.h"

namespace Vantor
{

/** The parameters of one equaliser band, as a view sees them. */
struct BandParameters
{
    BiquadType firstType;
    SchemeColour colour;

    BindableParameter& frequency;
    BindableParameter& gain; // for a high-pass or low-pass this is the slope
    BindableParameter& q;
    BindableParameter& isOn;
    BindableParameter* hasOtherType = nullptr; // null for a high-pass or low-pass, which has only one type

    bool isBandTypeSet() const { return hasOtherType != nullptr && hasOtherType->isOn(); }
    BiquadType getType() const { return getFilterKind (firstType, isBandTypeSet(), false); }
    BiquadType getOtherType() const { return getFilterKind (firstType, true, false); }

    bool hasSlope() const { return firstType == BiquadType::highPass || firstType == BiquadType::lowPass; }
    bool hasGain() const { return ! hasSlope() && getType() != BiquadType::notch; }
    bool isBellBand() const { return getType() == BiquadType::peak || getType() == BiquadType::notch; }

    EqualiserSettings::Band getValues() const
    {
        return { .firstType = firstType,
                 .isOn = isOn.isOn(),
                 .hasOtherType = isBandTypeSet(),
                 .frequencyHz = frequency.getValue(),
                 .gainDb = gain.getValue(),
                 .q = q.getValue() };
    }
};

}
