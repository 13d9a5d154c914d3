#pragma once

#include "kit/faceplate/controls/CKnobmanSlider.h"

namespace Vantor
{

/** A knob whose value runs to both sides of a centre. It has text styles of its own. */
class CCenterKnobmanSlider final : public CKnobmanSlider
{
public:
    using CKnobmanSlider::CKnobmanSlider;

    enum class Style
    {
        plain = 0, // with the knob's own decimals and suffix
        decibels = 1, // 0 to 100 stands for -6 to +6 dB
        semitones = 4 // 0 to 100 stands for -12 to +12 semitones
    };

    Style centredTextStyle = Style::semitones;

    juce::String getTextFromValue (double) override;
};

}
