#pragma once

#include "kit/faceplate/FilmstripSlider.h"
#include "kit/faceplate/KnobValueText.h"

namespace Vantor
{

/** A knob that turns freely. */
class CKnobmanSlider : public FilmstripSlider
{
public:
    using FilmstripSlider::FilmstripSlider;

    ValueTextStyle valueTextStyle = ValueTextStyle::faderDecibels;

    /** Whether the value runs from 0 to 1, and its text tells where that lies in the display range. */
    bool valueIsProportion = false;
    juce::NormalisableRange<double> displayRange;

    juce::String getTextFromValue (double) override;

private:
    int chooseFrame (float position) const override;
};

}
