/*
 * Links JUCE's slider painting to the filmstrips, and styles the value bubble to match the box
 * that ValueEntry opens.
 */
#include "kit/faceplate/controls/CKnobmanLookAndFeel.h"

#include "kit/faceplate/VintagePalette.h"
#include "kit/faceplate/controls/FilmstripSlider.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

CKnobmanLookAndFeel::CKnobmanLookAndFeel()
{
    setColour (juce::BubbleComponent::backgroundColourId, VintagePalette::ivory);
    setColour (juce::BubbleComponent::outlineColourId, VintagePalette::darkInk);
    setColour (juce::TooltipWindow::textColourId, VintagePalette::darkInk);
}

void CKnobmanLookAndFeel::drawRotarySlider (juce::Graphics& g, int, int, int, int, float position, float, float,
                                            juce::Slider& slider)
{
    // The angles and bounds are ignored, because the knob picks a frame from the position and
    // fills its own area. A slider of another class draws nothing here.
    if (auto* knob = dynamic_cast<FilmstripSlider*> (&slider))
        knob->drawFrame (g, position);
}

juce::Font CKnobmanLookAndFeel::getSliderPopupFont (juce::Slider&)
{
    return labelFont (13.0f).boldened();
}

int CKnobmanLookAndFeel::getSliderPopupPlacement (juce::Slider&)
{
    // The bubble may appear only beside the knob, not above or below it.
    return juce::BubbleComponent::left | juce::BubbleComponent::right;
}

}
