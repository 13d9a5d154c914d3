/*
 * Writes a freely turning knob's value as text and picks its filmstrip frame.
 */
#include "kit/faceplate/CKnobmanSlider.h"

#include "kit/faceplate/Dial.h"

namespace Vantor
{

juce::String CKnobmanSlider::getTextFromValue (double value)
{
    // As a proportion, 0.5 is first converted to its place in the display range.
    const auto shown = valueIsProportion ? displayRange.convertFrom0to1 (value) : value;

    if (const auto text = writeKnobValue (shown, valueTextStyle, getNumDecimalPlacesToDisplay(), getTextValueSuffix()))
        return *text;

    return Slider::getTextFromValue (shown);
}

int CKnobmanSlider::chooseFrame (float position) const
{
    // With 100 frames, position 0 gives frame 0 and position 1 gives frame 99.
    return chooseKnobFrame (getNumFrames(), position);
}

}
