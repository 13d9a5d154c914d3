/*
 * Adds value text, optional typing and the choice of frame to a filmstrip knob.
 */
#include "kit/faceplate/controls/CKnobmanSlider.h"

#include "kit/faceplate/Dial.h"

namespace Vantor
{

juce::String CKnobmanSlider::getTextFromValue (double value)
{
    const auto shown = valueIsProportion ? displayRange.convertFrom0to1 (value) : value;

    if (const auto text = writeKnobValue (shown, valueTextStyle, getNumDecimalPlacesToDisplay(), getTextValueSuffix()))
        return *text;

    // Reached when the style has no row in the table. The base class then formats the mapped
    // value.
    return Slider::getTextFromValue (shown);
}

void CKnobmanSlider::mouseDoubleClick (const juce::MouseEvent& event)
{
    // Without an entry box, the double-click keeps JUCE's usual reset. With one, a disabled knob
    // ignores it.
    if (! valueEntry.has_value())
        Slider::mouseDoubleClick (event);
    else if (isEnabled())
        valueEntry->open();
}

void CKnobmanSlider::mouseWheelMove (const juce::MouseEvent& event, const juce::MouseWheelDetails& wheel)
{
    // Turning the wheel discards typed text, so the box can't go on showing an outdated value.
    if (valueEntry.has_value())
        valueEntry->close();

    Slider::mouseWheelMove (event, wheel);
}

int CKnobmanSlider::chooseFrame (float position) const
{
    return chooseKnobFrame (getNumFrames(), position);
}

}
